/*
 * Opens and closes the full-screen frame of the pass, passes both moments on to the popup, and
 * raises OnShow and OnHide last for whoever listens, such as the reward views.
 */
#include "game/meta/mission_pass/ladder/state_mission_pass.h"

#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/meta/mission_pass/i_popup.h"
#include "game/offers/shop/state_shop.h"

DESCRIBE(StateMissionPass, OPERATIONS(OnCloseClicked))

void StateMissionPass::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  if (background) background->SetAlpha(1);
  AdsManager::I()->HideBanner();
  // A fade from an earlier OnExit may still run and would make the reopened screen transparent.
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(1);
  _delegateMainPopup->OnEnter();
  OnShow.Raise();
}

void StateMissionPass::OnExit(bool isAnim) {
  tween::Fade(_canvasGroup, 0, durationOut);
  StateShop::OnUpdateCoin->Raise();
  GameState::OnExit(isAnim);
  // The banner stays away while HidesBanner is still running.
  if (!HomeVisit::HidesBanner->Running()) AdsManager::I()->ShowBanner();
  _delegateMainPopup->OnExit();
  OnHide.Raise();
}

void StateMissionPass::OnCloseClicked() { Close(); }
