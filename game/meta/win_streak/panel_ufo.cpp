/*
 * Shows the streak as a bar and a saucer picture, and opens an info popup on request. InitUI fills
 * everything in and hides the panel; ShowPanel and HidePanel then only switch visibility, so a
 * streak that changes later needs another InitUI. The info popup is loaded asynchronously and gets
 * the booster selection's play handler as its action.
 */
#include "game/meta/win_streak/panel_ufo.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/state_manager.h"
#include "game/core/asset_loader.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/meta/win_streak/panel_ufo_info.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/meta/win_streak/ufo_progress.h"

namespace VormelLibs::UFO {

DESCRIBE(PanelUFO, FIELDS(_rtMain, panelMain, _ufoProgress, _imgUFO, imageOutline, layoutElement) OPERATIONS(OnButtonInfoClicked) INTERFACE)

void PanelUFO::InitUI(const ValueMap&) {
  Log::Info("Hide UFO Panel");
  SetShown(false);
  SetActiveOutline(false);
  const int streak = UFOData::GetUFOLevel();
  // At most one picture stays on: streak 2 keeps entry 2 and switches the others off.
  for (int i = 0; i < static_cast<int>(_imgUFO.size()); i++) _imgUFO[static_cast<size_t>(i)]->SetActive(i == streak);
  _ufoProgress->ShowStreak(streak);
}

void PanelUFO::SetShown(bool isShown) {
  panelMain->SetActive(isShown);
  // Hiding also takes the panel out of the layout, so it leaves no gap there.
  if (layoutElement) layoutElement->ignoreLayout = !isShown;
}
void PanelUFO::ShowPanel(const ValueMap&) { SetShown(true); }
void PanelUFO::HidePanel() { SetShown(false); }

void PanelUFO::SetActiveOutline(bool isActive) {
  if (imageOutline)
    imageOutline->SetColour(isActive ? Colour{0.7372549f, 0.30980393f, 0.07450981f, 1} : Colour{0.32156864f, 0.16470589f, 0.078431375f, 1});
}

void PanelUFO::OnButtonInfoClicked() {
  if (PanelTutorial::IsRunningTutorial) return;
  AssetLoader::Loader().LoadAsync<Node>("States/StateBoosterSelect/Panel UFO Info", [](const Ref<Node>& loaded) {
    // Looked up when the load ends and not when it starts, because the popup may have closed
    // meanwhile; then nothing is created.
    const Ref<GameState> popup = StateManager::I()->FindPopupByName("StateBoosterSelect");
    if (!loaded || !popup) return;
    const Ref<PanelUFOInfo> info = Clone(loaded, popup->GetNode())->Get<PanelUFOInfo>();
    if (const Ref<StateBoosterSelection> selection = popup.As<StateBoosterSelection>())
      info->SetAction(Action<>(selection, &StateBoosterSelection::OnPlayClicked));
    info->ShowPanel();
  });
}

}   // namespace VormelLibs::UFO
