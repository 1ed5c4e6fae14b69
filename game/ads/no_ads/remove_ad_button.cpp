/*
 * Shows, hides and rocks the home button that sells the removal of ads. CheckAvailable also looks
 * at the player's level, while UpdateUI goes by the purchase alone. Showing starts the rocking and
 * hiding stops it.
 */
#include "game/ads/no_ads/remove_ad_button.h"

#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/layout/layout_element.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/player/game_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(RemoveAdButton, FIELDS(button, layoutElement, icon) OPERATIONS(OnNoAdsBought))

void RemoveAdButton::OnEnable() { PlayAnimation(); }

void RemoveAdButton::SetActiveButton(bool isActive) {
  // Comes first, because PlayAnimation does nothing while this component is inactive.
  ForceSetActiveButton(isActive);
  isActive ? PlayAnimation() : StopAnimation();
}
void RemoveAdButton::ForceSetActiveButton(bool isActive) {
  if (button) button->SetActive(isActive);
  // Hidden, the button is left out of the layout as well.
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
}
bool RemoveAdButton::IsButtonActive() { return button && button->IsActive(); }
bool RemoveAdButton::IsButtonInteractable() { return button && button->Interactable(); }
void RemoveAdButton::UpdateUI() { SetActiveButton(!AdsManager::I()->IsAdsRemoved()); }

void RemoveAdButton::CheckAvailable() {
  // If interstitials start at level 5, the current level must be at least 6: 6 + 1 >= 5 + 2.
  const bool isOffered = !AdsManager::I()->IsAdsRemoved() && GameData::GetCurrentLevel() + 1 >= AdsLimiter::LevelStartShowInter + 2;
  SetActiveButton(isOffered);
  if (!AdsManager::I()->IsAdsRemoved()) TakeItsPlace();
}

void RemoveAdButton::PlayAnimation() {
  // One routine at a time; a second would pull the icon about against the first.
  if (_routine || !IsActive()) return;
  tween::Of(icon).Kill();
  icon->SetLocalAngles({});
  _routine = StartRoutine(Rock());
}
void RemoveAdButton::StopAnimation() {
  // The routine stops before the tween is killed, so it can't begin another turn. Resetting the
  // angles keeps the icon from staying tilted.
  std::exchange(_routine, {}).Stop();
  tween::Of(icon).Kill();
  icon->SetLocalAngles({});
}

Routine RemoveAdButton::Rock() {
  while (true) {
    co_await tween::TurnLocal(icon, {0, 0, -7}, 1).Ease(Ease::OutSine);
    co_await tween::TurnLocal(icon, {0, 0, 7}, 2).Ease(Ease::InOutSine).Loops(4, LoopKind::Yoyo);
    // Back upright before the pause, where the next round begins.
    co_await tween::TurnLocal(icon, {}, 1).Ease(Ease::InSine);
    co_await Seconds(1.5);
  }
}

void RemoveAdButton::OnNoAdsBought() {
  // Comes before UpdateUI, which asks IsAdsRemoved whether to hide the button.
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds("Home_normal");
  DelegateButtonManager::CheckAvailable("special_offer");
  VormelLibs::RestorePanel::InstantHide();
  UpdateUI();
}
