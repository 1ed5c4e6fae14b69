/*
 * Gives the screens of a pass their manager and progress, and turns rewards into the totals, texts
 * and icons they show. The manager is looked up by key on each call, so a screen keeps no
 * reference of its own, and without a manager the questions answer none or false. The free
 * functions hold no state.
 */
#include "game/meta/mission_pass/pass_screen.h"

#include "engine/time/time.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/events/rewards/game_event_reward_type_list.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"

namespace MetaLayer::MissionPass {

Ref<MissionPassManager> PassScreen::Manager() const { return MissionPassMainController::Instance()->GetManager(eventConfigKey); }
Shared<MissionPassUserProgress> PassScreen::UserProgress() const { return Manager() ? Manager()->UserProgress() : nullptr; }
bool PassScreen::IsActivePass() const { return UserProgress() && UserProgress()->isActivePass; }
bool PassScreen::IsCompleteAllCheckPoint() const { return Manager() && Manager()->IsCompleteAllCheckPoint(); }

// Negative once the end has passed, so callers must expect that.
TimeSpan TimeLeft(const Shared<MissionPassEventConfig>& event, int season) {
  const auto end = event ? event->GetSeasonEndDate(season) : std::nullopt;
  return end ? *end - Time::Now() : TimeSpan();
}

// Coins of 1000 and 1000 become one entry of 2000. The sum saturates instead of overflowing, and
// kinds with a total of zero or less are left out.
List<RewardData> SumRewards(const List<RewardData>& rewards) {
  const Shared<RewardTypeManager> types = RewardTypeManager::OfGame();
  List<RewardData> totals;
  for (const auto& [code, name] : types->RewardTypes) {
    int total = 0;
    for (const RewardData& reward : rewards)
      if (reward.RewardType && reward.RewardType->AbbreviationName == code) total = AddSaturated(total, reward.Quantity);
    if (total > 0) totals.Add({types->GetRewardType(code), total});
  }
  return totals;
}

bool IsTimed(const RewardData& reward) { return reward.RewardType && Contains(reward.RewardType->AbbreviationName, "Time"); }

std::string TextOfAmount(const RewardData& reward) {
  // Timed kinds come first, as their quantity is a duration and not a count.
  if (IsTimed(reward)) return "+" + FloatingReward::GetFormatTime(reward.Quantity);
  const bool isCoins = reward.RewardType && Contains(reward.RewardType->AbbreviationName, "C");
  return (isCoins ? "" : "x") + ToText(reward.Quantity);
}

Shared<Sprite> IconOf(const RewardData& reward) {
  return reward.RewardType ? KVTGameEvent::DynamicReward::GameEventRewardTypeList::OfGame()->GetSpriteByName(reward.RewardType->RewardName) : nullptr;
}

}   // namespace MetaLayer::MissionPass
