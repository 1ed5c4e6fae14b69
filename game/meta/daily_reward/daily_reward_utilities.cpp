/*
 * Keeps the player's row of claims in three Store entries: the time of the first claim, the time
 * of the last one, and the count. A claim writes the last time, then either adds to the count or
 * starts a new row; ResetData clears all three together. Asking whether a claim is due or how long
 * is left can itself reset the row, so these questions are not free of side effects.
 */
#include "game/meta/daily_reward/daily_reward_utilities.h"

#include "engine/ui/graphics/text.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/player/rewards/grant_rule.h"

namespace DailyReward {
namespace {

using Keys = DailyRewardConstant;

// Builds a row that looks as if it were claimed up to yesterday. With 9 days the first claim lies
// 9 days back, the last one day back and the count is 9, so the next claim is the 10th.
void RestoreDays(int days) {
  DateTime now = TimeFromEventHelper::Now();
  if (now < DateTime(1970, 1, 1)) now = Time::Now();   // trusted time is the minimum date until its first answer
  Store::SetText(Keys::KeyUserDataFirstDayClaim, now.AddDays(-days).ToBinaryText());
  Store::SetText(Keys::KeyUserDataLastTimeClaim, now.AddDays(-1).ToBinaryText());
  DailyRewardUtilities::SetDailyRewardCount(days);
}
const Registry<GrantRule>::Entry kDays("DailyReward", {.Restore = &RestoreDays});

// The midnight after the claim: one made at 23:50 on the 3rd gives 00:00 on the 4th.
DateTime NextDay(DateTime claim) { return claim.Date().AddDays(1); }

}   // namespace

bool DailyRewardUtilities::IsAbleToShowDailyReward() {
  const auto last = GetLastTimeClaimDailyReward();
  if (!Store::Has(Keys::KeyUserDataFirstDayClaim) || !last) return true;
  const DateTime now = TimeFromEventHelper::Now();
  // Also refuses when the clock stands before the last claim, so turning it back brings no second
  // one.
  if (now <= *last || now <= NextDay(*last)) return false;
  return TimeFromEventHelper::MeetConditionToExecuteNextEvent(Keys::KeyUserDataLastTimeClaim, [] {
    Log::Info("Reset day");
    ResetData();
  });
}

float DailyRewardUtilities::GetRemainingTimeToGetNextDailyReward() {
  const auto last = GetLastTimeClaimDailyReward();
  if (!last) return 0;
  const DateTime now = TimeFromEventHelper::Now(), next = NextDay(*last);
  if (const double remaining = (next - now).TotalSeconds(); remaining > 0) return static_cast<float>(remaining);
  // After a claim on the 3rd, the 4th equals next and keeps the row; from the 5th on, a day was
  // left out and the row is cleared.
  if (now.Date() > next) ResetData();
  return 0;
}

int DailyRewardUtilities::GetDisplayDay() {
  // The condition counts as 1 when it is met: after 3 claims the current day is 4 once the next
  // may be made, and 3 until then.
  return GetDailyRewardCount() + TimeFromEventHelper::MeetConditionToExecuteNextEvent(Keys::KeyUserDataLastTimeClaim);
}

void DailyRewardUtilities::SetDailyRewardData() {
  SetLastTimeClaimDailyReward(TimeFromEventHelper::Now());
  // The first time is written only at the end of a new row, because its presence is what tells a
  // running row from a new one.
  if (Store::Has(Keys::KeyUserDataFirstDayClaim)) return AddDailyRewardCount();
  SetDailyRewardCount(1);
  Log::Info("GetDailyRewardCount: " + ToText(GetDailyRewardCount()));
  SetFirstTimeShow();
}

void DailyRewardUtilities::ResetData() {
  Log::Info("ResetData");
  ClearFirstTimeShowDailyReward();
  ResetDailyRewardCount();
  ClearLastTimeClaimDailyReward();
}

int DailyRewardUtilities::GetDailyRewardCount() { return Store::GetInt(Keys::KeyUserDataDailyRewardClaimCount); }
void DailyRewardUtilities::SetDailyRewardCount(int count) { Store::SetInt(Keys::KeyUserDataDailyRewardClaimCount, count); }
void DailyRewardUtilities::AddDailyRewardCount() {
  SetDailyRewardCount(GetDailyRewardCount() + 1);
  Log::Info("AddDailyRewardCount: " + ToText(GetDailyRewardCount()));
}

void DailyRewardUtilities::SetFirstTimeShow() { TimeFromEventHelper::OnEventExecute(Keys::KeyUserDataFirstDayClaim); }
void DailyRewardUtilities::SetLastTimeClaimDailyReward(DateTime) { TimeFromEventHelper::OnEventExecute(Keys::KeyUserDataLastTimeClaim); }
std::optional<DateTime> DailyRewardUtilities::GetLastTimeClaimDailyReward() {
  return DateTime::FromBinaryText(Store::GetText(Keys::KeyUserDataLastTimeClaim));
}
void DailyRewardUtilities::ClearFirstTimeShowDailyReward() { Store::Delete(Keys::KeyUserDataFirstDayClaim); }
void DailyRewardUtilities::ClearLastTimeClaimDailyReward() { Store::Delete(Keys::KeyUserDataLastTimeClaim); }

void DailyRewardUtilities::FormatTextTimer(Ref<Text> text, float timeRemaining, const std::string& additionString) {
  if (text) text->SetText((additionString.empty() ? "" : additionString + " ") + GetTimeFormat(static_cast<int>(timeRemaining)));
}

std::string DailyRewardUtilities::GetTimeFormat(int seconds) {
  const auto two = [](int number) { return (number < 10 ? "0" : "") + ToText(number); };
  // 90061 seconds give 01:01:01:01 and 3599 give 59:59. Hours are shown whenever there are days,
  // even if they are 0, so 86400 gives 01:00:00:00.
  const int days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  if (seconds < 1) return "CLAIM REWARD";
  std::string text = two(minutes) + ":" + two(seconds % 60);
  if (days > 0 || hours > 0) text = two(hours) + ":" + text;
  return days > 0 ? two(days) + ":" + text : text;
}

void DailyRewardUtilities::SetAlpha(Ref<Graphic> graphic, float alpha) { graphic->SetAlpha(alpha); }

}   // namespace DailyReward
