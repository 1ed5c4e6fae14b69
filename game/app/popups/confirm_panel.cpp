/*
 * Switches a canvas with two answers on and off. OK starts a restore behind a progress panel,
 * cancel tells the ads manager that the subscription has expired; both report to GameData through
 * the same call, and GameData also decides whether the question may be shown.
 */
#include "game/app/popups/confirm_panel.h"

#include "engine/device/store.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/player/game_data.h"
#include "game/store/iap_subscription.h"
#include "game/store/restore_panel.h"

namespace VormelLibs {

DESCRIBE(ConfirmPanel, FIELDS(_canvas) OPERATIONS(OKClicked, CancelClick))

void ConfirmPanel::OnCreate() {
  Scene::Keep(GetNode());   // made beside the splash, it is wanted on every screen
  // Show may have run before this, and then the canvas has to stay on.
  if (!isShowed) SetCanvasEnabled(false);
}

void ConfirmPanel::Show() {
  isShowed = true;
  SetCanvasEnabled(true);
  const auto all = GetNode()->Ensure<CanvasGroup>();
  all->SetAlpha(0);
  tween::Fade(all, 1, 0.2f);
}

void ConfirmPanel::SetCanvasEnabled(bool on) {
  // The flag is set even when there is no panel; the canvas follows only where one exists.
  _canvasEnabled = on;
  if (const Ref<ConfirmPanel> panel = I(); panel && panel->_canvas)
    panel->_canvas->SetEnabled(on);
  else
    Log::Info("ConfirmPanel has no canvas in this scene");
}

void ConfirmPanel::OKClicked() {
  IAPFlag = true;
  SetCanvasEnabled(false);
  RestorePanel::Show("Verifying...");
  IAPSubscription::RestoreConfirm();
  OnClickOnConfirmPanelNo();
}

void ConfirmPanel::CancelClick() {
  SetCanvasEnabled(false);
  OnClickOnConfirmPanelNo();
  AdsManager::I()->SubscriptionExpired();
}

bool ConfirmPanel::CanShowConfirmPanel() { return GameData::CanShowConfirmPanel(); }
void ConfirmPanel::OnClickOnConfirmPanelNo() { GameData::OnClickOnConfirmPanelNo(); }
void ConfirmPanel::ResetCountNo() { GameData::ResetCountNo(); }

}   // namespace VormelLibs
