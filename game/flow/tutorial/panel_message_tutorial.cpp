/*
 * Fits a tutorial's words into their box, fades the box in and keeps it on the screen. The overlay
 * sets the text first, then shows the box, and asks for a place last, since the text and the
 * button decide how much room is needed. Show also reads the overlay's current item to decide on
 * extra rewards, so that must be set before.
 */
#include "game/flow/tutorial/panel_message_tutorial.h"

#include "engine/device/screen.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/tutorial/additional/additional_tutorial_items.h"
#include "game/flow/tutorial/panel_tutorial.h"

DESCRIBE(PanelMessageTutorial, FIELDS(panel, textMessage, buttonContinue) OPERATIONS(OnContinueClicked))

void PanelMessageTutorial::SetText(const std::string& text, float fontSize) {
  textMessage->SetText(text);
  if (fontSize > 0) textMessage->SetFontSize(fontSize);

  // As narrow as it can be without another line: so no word stands alone below the others.
  textMessage->SetMargins({});
  // Measured without margins, as those of an earlier text would falsify the count.
  const int lines = textMessage->LineCount();
  const float size = textMessage->ShownFontSize();
  // Halves the range between a margin that fits and one taken as too much. For a width of 800 it
  // starts with 0 to 200, tries 100, then 150 or 50, and stops after 7 steps, with less than 2
  // between them.
  float fits = 0, tooMuch = textMessage->GetNode()->Size().x / 4;
  while (lines > 1 && tooMuch - fits > 2) {
    const float margin = (fits + tooMuch) / 2;
    // Shrunken letters count as too much as well: the text could otherwise keep its lines by
    // getting smaller.
    textMessage->SetMargins({margin, 0, margin, 0});
    (textMessage->LineCount() > lines || textMessage->ShownFontSize() < size ? tooMuch : fits) = margin;
  }
  // The last margin tried may have been too much, so the one known to fit is set again.
  textMessage->SetMargins({fits, 0, fits, 0});
}

void PanelMessageTutorial::Show(bool showButtonContinue) {
  buttonContinue->SetActive(showButtonContinue);
  // No taps count until the box has faded in.
  panel->SetInteractable(false);
  panel->SetBlocksTouches(false);
  panel->SetAlpha(0);
  tween::Fade(panel, 1, 0.3f).Ease(Ease::OutQuad).OnComplete([group = panel, showButtonContinue] {
    group->SetInteractable(true);
    group->SetBlocksTouches(showButtonContinue);   // else the finger is meant for what lies below
  });
  AudioSystem::playEffect("Correct");

  const Ref<PanelTutorial> overlay = PanelTutorial::Shown();
  // The rewards are cloned once and kept for later messages of this panel.
  if (loader || !overlay || overlay->CurrentTutorialItem() != TutorialItem::TagHardLevel) return;
  if (const auto original = AdditionalTutorialIItemLoaderFactory().CreateLoader<TagHardLevelRewardAdditionalItem>())
    loader = Clone(original, GetNode());
}

void PanelMessageTutorial::Hide() { tween::Fade(panel, 0, 0.3f).Ease(Ease::InQuad); }

void PanelMessageTutorial::SetPosition(Vec2 position, bool animation) {
  // PanelTutorial stops this move by its id, so both places must spell it alike.
  if (animation)
    tween::Move(GetNode(), position, 0.2f).Ease(Ease::InOutQuad).Id("tutorial.panelmessage.move");
  else
    GetNode()->SetPosition(position);
}

// Measures how far the box and its active children reach from its present position, then applies
// the same reach at the wanted one. It moves nothing itself.
Vec2 PanelMessageTutorial::InsideScreen(Vec2 position) const {
  const Vec2 now = GetNode()->Position().XY();
  Vec2 low = now, high = now;
  const auto add = [&](const Rect& rect) {
    low = {std::min(low.x, rect.x), std::min(low.y, rect.y)};
    high = {std::max(high.x, rect.Max().x), std::max(high.y, rect.Max().y)};
  };
  std::vector<Ref<Node>> open = {GetNode()};
  while (!open.empty()) {
    const Ref<Node> node = open.back();
    open.pop_back();
    add(node->WorldRect());
    // A hidden child is skipped with all below it, so a button that isn't shown takes no room.
    for (const Ref<Node>& child : node->Children())
      if (child->ActiveSelf()) open.push_back(child);
  }
  const float rim = 14 * Screen::Unit();
  const Rect area = Screen::SafeArea(), safe = Rect::Between(area.Min() + Vec2{rim, rim}, area.Max() - Vec2{rim, rim});
  const auto fit = [](float place, float before, float after, float from, float to) {
    // With an area from 14 to 1066 and a reach of 300 to both sides, a place of 200 becomes 314.
    // If the box is larger than the area the two limits swap; min and max put them in order, which
    // std::clamp requires.
    return std::clamp(place, std::min(from + before, to - after), std::max(to - after, from + before));
  };
  return {fit(position.x, now.x - low.x, high.x - now.x, safe.x, safe.Max().x), fit(position.y, now.y - low.y, high.y - now.y, safe.y, safe.Max().y)};
}

void PanelMessageTutorial::OnContinueClicked() {
  // Touches go off first, so a second tap can't continue again during the fade.
  panel->SetBlocksTouches(false);
  if (const Ref<PanelTutorial> overlay = PanelTutorial::Shown()) overlay->OnContinueClicked();
}
