/*
 * Opens screens that lie over the game and takes sheets away again. OpenOverGame marks a screen
 * with an OverGame component, which is listed in Running while it is enabled. A step in each frame
 * hands the back key to the last one listed, which presses its closing button as a tap would.
 * LetSheetGo is called from such button handlers and decides by the sheet's name whether an answer
 * still counts.
 */
#include "services/screens/system_sheet.h"

#include "engine/device/input.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/scene/running.h"
#include "engine/scene/scene.h"
#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/tweens.h"

class OverGame : public Component {
  COMPONENT(OverGame, Component)

 public:
  void OnBack() {
    const Ref<Node> button = closing.empty() ? nullptr : GetNode()->TryFind(closing);
    // A closing button that is hidden, as in a film's countdown, isn't pressed. The key is used up
    // all the same and doesn't reach the game.
    if (button && button->IsActive()) button->Get<Button>()->onClick.Raise();
  }
  std::string closing;

 protected:
  void OnEnable() override { Running<OverGame>::Enter(this); }
  void OnDisable() override { Running<OverGame>::Leave(this); }
};
DESCRIBE(OverGame)

// Before the game asks for the key.
static const bool takesBack = (Frame::Add(Frame::Stage::Touches,
                                          [] {
                                            const std::vector<OverGame*> all = Running<OverGame>::All();
                                            // The order matters: TakeBack is asked only if
                                            // something lies over the game, else the key is left
                                            // for the game.
                                            if (!all.empty() && Input::TakeBack()) all.back()->OnBack();
                                          }),
                               true);

Ref<Node> OpenOverGame(const std::string& path, const std::string& closing) {
  const Ref<Node> screen = Clone(Assets::Load<Node>(path));
  Scene::Keep(screen);
  screen->Add<OverGame>()->closing = closing;
  return screen;
}

bool LetSheetGo(const Ref<Node>& sheet) {
  constexpr float kSeconds = 0.25f;
  constexpr const char* kLeaving = "Leaving";   // the next one may come already, and is found by its own name
  // The name is the mark that a sheet is on its way out. It stays in Running until it is
  // destroyed, so a back key during the slide may still press its button, and that ends here too.
  if (!sheet || sheet->Name() == kLeaving) return false;
  sheet->SetName(kLeaving);
  sheet->Get<GraphicRaycaster>()->SetEnabled(false);
  // An entrance clip that still plays could move the panel against the tween below.
  if (const Ref<Animator> coming = sheet->TryGet<Animator>()) coming->SetEnabled(false);
  if (const Ref<Node> veil = sheet->TryFind("Veil")) tween::Fade(veil->Get<Graphic>(), 0, kSeconds).Unscaled();
  const Ref<Node> panel = sheet->Find("Sheet");
  // The sheet is destroyed only at the end of the slide, a quarter of a second after the answer.
  tween::MoveAnchored(panel, panel->AnchoredPosition() - Vec2(0, panel->Size().y), kSeconds).Unscaled().Ease(Ease::InCubic).OnComplete([sheet] {
    Destroy(sheet);
  });
  return true;
}
