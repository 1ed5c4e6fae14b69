#include "game/meta/daily_reward/daily_reward_utilities.h"

#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/player/rewards/grant_rule.h"

namespace DailyReward {
namespace {

void RestoreDays(int days) {
  DateTime now = TimeFromEventHelper::Now();
  if (now < DateTime(1970, 1, 1)) now = Time::Now();   // trusted time is the minimum date until its first answer
  Store::SetText(DailyRewardUtilities::KeyFirstDayClaim, now.AddDays(-days).ToBinaryText());
  Store::SetText(DailyRewardUtilities::KeyLastTimeClaim, now.AddDays(-1).ToBinaryText());
  DailyRewardUtilities::SetDailyRewardCount(days);
}
const Registry<GrantRule>::Entry kDays("DailyReward", {.Restore = &RestoreDays});

}   // namespace
}   // namespace DailyReward
