/*
 * Keeps moments in the store as text and reads them back to tell whether a wait is over; it also
 * words the age of a moment.
 */
#include "game/social/kit/duration_timer.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/online/utils.h"

DateTime DurationTimer::Now() { return SocialServices::TimeServer::CurrentTime(); }

void DurationTimer::SetNextTimeDuration(const std::string& key, int hours) {
  Store::SetText(key, Now().AddHours(hours).WithKind(DateKind::Local).ToBinaryText());
}
// Writes the earliest date as ordinary text, not in the binary form, which is why reading tries
// both.
void DurationTimer::ResetTimer(const std::string& key) { Store::SetText(key, DateTime::kMin.ToText()); }

DateTime DurationTimer::GetNextTimeDuration(const std::string& key) {
  const std::string text = Store::GetText(key);
  if (const auto date = DateTime::FromBinaryText(text)) return *date;
  // Text that fits neither form counts as now, so such a timer is already done.
  return DateTime::ParseAny(text).value_or(Now());
}

void DurationTimer::CheckTimer(const std::string& key, int hours) {
  const double left = (GetNextTimeDuration(key) - Now()).TotalHours();
  // Whole hours are compared: with hours at 4, 6.5 left is cut to 4, but 4.9 left stays.
  if (hours < static_cast<int>(std::floor(static_cast<float>(left)))) SetNextTimeDuration(key, hours);
}

std::string GetTimer::ConvertTimerFromNow(DateTime ago) {
  const TimeSpan span = Time::Now() - ago;
  const int days = span.Days(), hours = span.Hours(), minutes = span.Minutes();
  // 10 days give "1w 3d ago", but exactly 7 still give "7d 0h ago".
  if (days > 7) return ToText(days / 7) + "w " + ToText(days % 7) + "d ago";
  if (days >= 1) return ToText(days) + "d " + ToText(hours) + "h ago";
  if (hours >= 1) return ToText(hours) + "h " + ToText(minutes) + "m ago";
  if (minutes >= 1) return ToText(minutes) + "m ago";
  return "a few seconds ago";
}

bool GetTimer::CheckTimerGreaterAHour(DateTime ago) {
  const TimeSpan span = Time::Now() - ago;
  return span.Days() > 0 || span.Hours() > 1;
}
