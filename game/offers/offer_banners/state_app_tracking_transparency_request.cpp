/*
 * A popup that sends the player to the settings and waits for the return. OnFocus does the main
 * work: when the app comes back to the front, it reads the tracking status and, if tracking is
 * authorized, plays the rewards and closes the popup.
 */
#include "game/offers/offer_banners/state_app_tracking_transparency_request.h"

#include "engine/ui/tweens.h"
#include "game/ads/att_controller.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/reward_type_manager.h"
#include "services/permissions/permissions.h"

namespace OfferBanner {

DESCRIBE(StateAppTrackingTransparencyRequest, FIELDS(transformReward) OPERATIONS(OnOpenAppTrackingClicked, OnCloseClicked))

void StateAppTrackingTransparencyRequest::OnEnter(bool) {
  // GameState::OnEnter isn't called here, so the status is set by hand; OnFocus ignores everything
  // until it is DidEnter.
  StateStatus = ::StateStatus::DidEnter;
  _popupShowCount = 0;
  if (background) background->SetAlpha(1);
  // A scaling left over from an earlier showing would go on writing the scale that is set next.
  tween::Of(moveablePanel).Kill();
  moveablePanel->SetLocalScale({0.9f, 0.9f, 0.9f});
  tween::Scale(moveablePanel, 1, durationIn);
  tween::Fade(_canvasGroup, 1, durationIn);
}

void StateAppTrackingTransparencyRequest::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Fade(_canvasGroup, 0, durationOut);
}

void StateAppTrackingTransparencyRequest::OnOpenAppTrackingClicked() { ATTController::OnGoToSettingClicked(); }
void StateAppTrackingTransparencyRequest::OnCloseClicked() { Close(); }

void StateAppTrackingTransparencyRequest::OnFocus(bool hasFocus) {
  // Passes only on gaining focus, and only while the popup is open.
  if (!hasFocus || StateStatus != ::StateStatus::DidEnter) return;
  ATTController::CheckAndTrackEventReaskATT();
  const TrackingAuthorization status = Service<Permissions>().TrackingStatus();
  Log::Info("AppTrackingTransparency.TrackingAuthorizationStatus: " + ToText(status));
  // With any other status the popup stays open, so the player can go to the settings again.
  if (status != TrackingAuthorization::AUTHORIZED) return;
  List<DailyReward::RewardData> rewards;
  // Each pair becomes one reward, its code looked up as a reward type: {"C", 1500} gives 1500 of
  // type C.
  for (const auto& [code, quantity] : {std::pair("C", 1500), {"H", 3}, {"F", 4}, {"M", 5}, {"E", 6}})
    rewards.Add({DailyReward::RewardTypeManager::OfGame()->GetRewardType(code), quantity});
  GameData::PlayAnimationIncreaseReward(rewards, transformReward->Position(), {}, false, 1, false, true, FloatingRewardLayout::Circle);
  OnCloseClicked();
  Log::Info("Claim ATT Reward");
}

}   // namespace OfferBanner
