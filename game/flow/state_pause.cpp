/*
 * Holds the game while the pause popup is open and picks the way out. Entering pauses the
 * tutorial's delay and turns off touches on the board. Closing resumes the game and home leaves
 * it, either at once or from the callback of an interstitial. Restart hands over to a popup that
 * asks first.
 */
#include "game/flow/state_pause.h"

#include "engine/time/tween.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/no_ads/remove_ad_button_controller.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/popups/rating_cotroller.h"
#include "game/app/state_manager.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/go_home.h"
#include "game/flow/remove_ads_offer.h"

DESCRIBE(StatePause, FIELDS(PanelNoAds) OPERATIONS(OnCloseClicked, OnHomeClicked, OnRestartClicked, OnRatingClicked, OnBoughtRemoveAdSpecial,
                                                   OnLeaderboardClicked, OnClickRemove, OnChangeTheme))

void StatePause::OnEnter(bool isAnim) {
  tween::WithId("restore.tutorial.timer.delay").Pause();   // goes on with the game
  RemoveAdButtonController::I()->OnEnterPause();
  UpdateUIPanelRemoveAd();
  GameLogicController::I()->SetActiveMouseState(false);
  GameState::OnEnter(isAnim);
}

void StatePause::UpdateUIPanelRemoveAd() { PanelNoAds->UpdateUI(); }
void StatePause::OnBoughtRemoveAdSpecial() { PanelNoAds->OnBought("Pause"); }

void StatePause::OnCloseClicked() {
  const bool showsAd = AdsLimiter::CanShowInter(AdsLimitType::Normal);
  Close();
  // With an ad, the game resumes from the callback. The return keeps the OnResume below from
  // running as well, while the ad is still showing.
  if (showsAd) return AdsManager::I()->ShowInterstitial([](bool) { GameManager::I()->OnResume(); }, "PauseClose");
  GameManager::I()->OnResume();
  ComboBar::ResumeCombo();
}

void StatePause::OnHomeClicked() {
  // Leaving is accepted just once the popup has fully entered, so a second tap or back key during
  // the closing does nothing.
  if (StateManager::I()->IsBusy() || StateStatus != ::StateStatus::DidEnter) return;   // a closing popup still hears the back key
  HomeOpenLocationHelper::HomeOpenLocation = HomeOpenLocation::Pause;
  if (const auto notice = AdBreakNoti::I()) notice->HideAll();
  // Both answers are fixed before the popup closes; the offer matters just when an ad is shown.
  const bool showsOffer = NoInternetController::CanShowStateNoAds(), showsAd = AdsLimiter::CanShowInter(AdsLimitType::Normal);
  Close();
  if (showsAd) return AdsManager::I()->ShowInterstitial([](bool) { GoHome(); }, "PauseHome", true, showsOffer);
  GoHome();
}

void StatePause::OnRestartClicked() {
  Close();
  // Nothing restarts yet; this popup is closed before the question opens.
  StateManager::I()->LoadPopup("ConfirmRestart");
}

void StatePause::OnRatingClicked() { RatingCotroller::Rate(); }
