/*
 * Runs the screen that offers to remove ads in place of an interstitial. The buttons drive the
 * loading panel and, after a purchase, AdsManager; leaving the screen answers whoever waits for
 * the ad.
 */
#include "game/ads/no_ads/state_no_ads.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/ads/no_ads/remove_ad_button_controller.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/store/restore_panel.h"

using VormelLibs::RestorePanel;

DESCRIBE(StateNoAds, OPERATIONS(OnCloseClicked, OnClicked, OnPurchaseFail, OnBoughtRemoveAds))

void StateNoAds::OnEnter(bool isAnim) {
  NoInternetController::OnShowStateRemoveAds();
  GameState::OnEnter(isAnim);
  RemoveAdButtonController::I()->OnEnterStateNoAds();
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
}

void StateNoAds::OnExit(bool isAnim) {
  // The callback is cleared before it is called, so one request gets one answer and a new callback
  // set during the call stays. It gets false on every exit, also after a purchase.
  if (const Action<bool> waiting = std::exchange(*callback, nullptr)) Guard(waiting.Owner(), "who waits for an ad", [&] { waiting(false); });
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, DurationOut());
}

void StateNoAds::OnCloseClicked() { Close(); }

void StateNoAds::OnClicked() { RestorePanel::ShowLoading(); }
void StateNoAds::OnPurchaseFail() { RestorePanel::Hide("PURCHASE FAILED"); }

void StateNoAds::OnBoughtRemoveAds() {
  Close();
  AdsManager::I()->PurchaseRemoveAds();
  RestorePanel::InstantHide();
  DelegateButtonManager::CheckAvailable("special_offer");
}
