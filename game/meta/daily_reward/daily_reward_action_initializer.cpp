/*
 * Connects the daily calendar's claim events to the game. A claim reaches two handlers with the
 * same arguments: FlyOut starts the animation after a short delay, while Grant tracks the rewards
 * and adds them to the player's data at once. The bonus button goes to WatchVideo, which passes
 * the result on to the calendar's own callback.
 */
#include "game/meta/daily_reward/daily_reward_action_initializer.h"

#include "engine/time/tween.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/meta/daily_reward/daily_reward_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/player/game_data.h"
#include "game/store/restore_panel.h"

namespace DailyReward {
namespace {

void FlyOut(List<RewardData> rewards, Vec3 position, bool hasOverlay, int bonus) {
  // Captures by copy, because the arguments are gone when the delayed call runs. The handler is
  // looked up at that moment and may be missing.
  tween::Call(0.25f, [=] {
    if (*PanelFloatingReward::OnPlayAnimation)
      (*PanelFloatingReward::OnPlayAnimation)(rewards, position, Vec3{1, 1, 1}, hasOverlay, bonus, true, FloatingRewardLayout::Circle);
  });
}

void Grant(List<RewardData> rewards, Vec3, bool, int bonus) {
  // A bonus of 1 is a plain claim; with 2, subscribers are tracked as VIP and others as video.
  const std::string source = bonus <= 1 ? "daily_reward" : StateVipSubscription::IsSubscribed() ? "daily_reward_vip" : "daily_reward_video";
  for (const RewardData& reward : rewards) {
    GameEventLog::TrackResourceEarn("reward", source, reward.Quantity, reward.RewardType->AbbreviationName, GameData::GetCurrentLevel() + 1);
    GameData::IncreaseReward(reward, bonus);
  }
  // Raised after the loop, so listeners find the whole grant already made.
  StateShop::OnUpdateCoin->Raise();
  GameEventLog::TrackDailyReward(DailyRewardUtilities::GetDailyRewardCount(), bonus > 1);
}

void WatchVideo(Action<bool> completion) {
  if (NoInternetController::HasInternet() && AdsManager::I()->IsRewardAvailable()) {
    AdsManager::I()->ShowRewardVideo(completion, "DailyReward");
    // Asking for a video doesn't guarantee one. If none is showing, control falls through to the
    // update below.
    if (AdsManager::I()->IsRewardShowing()) return;
  } else if (!NoInternetController::HasInternet()) {
    VormelLibs::RestorePanel::ShowNoInternet();
  }
  DailyRewardManager::OnUpdate->Raise();   // it can't start: the claim buttons work again
}

}   // namespace

void DailyRewardActionInitializer::Init() {
  for (void (*handler)(List<RewardData>, Vec3, bool, int) : {&FlyOut, &Grant}) {
    DailyRewardManager::OnClaimClick->Remove(handler);   // a second calendar must not grant twice
    DailyRewardManager::OnClaimClick->Add(handler);
  }
  // Assigned rather than added, so calling Init again leaves a single handler.
  DailyRewardManager::OnClaimBonusClick = Action<Action<bool>>(&WatchVideo);
}

}   // namespace DailyReward
