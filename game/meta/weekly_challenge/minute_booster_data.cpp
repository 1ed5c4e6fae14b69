/*
 * Stores for each timed booster the moment it ends, as text under the booster's name, and works
 * out from that whether it runs and what is left. ExpiryOf decides which names are known. Minutes
 * that come for an unknown name wait under a second key until Init brings that name.
 */
#include "game/meta/weekly_challenge/minute_booster_data.h"

#include "engine/device/store.h"
#include "game/core/expiry.h"
#include "game/player/rewards/grant_rule.h"

namespace {
const Registry<GrantRule>::Entry kDoubleCollect("OTime", {.Add = [](int minutes) {
                                                  MinuteBoosterData::IncreaseBoosterMinute("doubleCollectMinute", minutes);
                                                }});

std::string WaitingKey(const std::string& name) { return name + "Waiting"; }
}   // namespace

void MinuteBoosterData::Init(const List<std::string>& names) {
  // The names come before the loop: without them IncreaseBoosterMinute would put the minutes back
  // to waiting.
  _boosterNames = names;
  if (!names) return;
  for (const std::string& name : names)
    if (const int minutes = Store::GetInt(WaitingKey(name))) {
      // Deleted as it is paid out, so another Init doesn't add the same minutes again.
      Store::Delete(WaitingKey(name));
      IncreaseBoosterMinute(name, minutes);
    }
}

std::optional<DateTime> MinuteBoosterData::ExpiryOf(const std::string& name) {
  // Nothing means an unknown name; a known one without a readable time gives the earliest date,
  // which is long over.
  if (!*_boosterNames || !_boosterNames->Contains(name)) return {};
  return DateTime::FromBinaryText(Store::GetText(name, "0")).value_or(DateTime::kMin);
}

bool MinuteBoosterData::IsBoosterMinute(const std::string& name) {
  const auto end = ExpiryOf(name);
  return end && Expiry::Left(*end) > TimeSpan();
}

std::string MinuteBoosterData::GetBoosterMinuteTime(const std::string& name) {
  const auto end = ExpiryOf(name);
  const TimeSpan left = end ? Expiry::Left(*end) : TimeSpan();
  // Whole days count as hours here. 59 minutes and 59 seconds show as 59:59, a full hour as
  // 1:00:00.
  const int hours = static_cast<int>(left.TotalHours());
  return hours < 1 ? Format("{0:00}:{1:00}", left.Minutes(), left.Seconds()) : Format("{0}:{1:00}:{2:00}", hours, left.Minutes(), left.Seconds());
}

void MinuteBoosterData::IncreaseBoosterMinute(const std::string& name, int minutes) {
  const auto end = ExpiryOf(name);
  if (!end) {
    Log::Error("Nobody takes the minutes of " + name + " yet: they are kept");
    // Waiting minutes add up, 10 and then 15 to 25, and a sum too large for an int stops at its
    // limit.
    return Store::SetInt(WaitingKey(name), AddSaturated(Store::GetInt(WaitingKey(name)), minutes));
  }
  Store::SetText(name, Expiry::Extended(*end, TimeSpan::FromMinutes(minutes)).ToBinaryText());
}

int64_t MinuteBoosterData::GetBoosterMinuteBinaryFormat(const std::string& name) { return ParseLong(Store::GetText(name, "0")).value_or(0); }
void MinuteBoosterData::SetBoosterMinuteBinaryFormat(const std::string& name, int64_t value) {
  if (ExpiryOf(name)) Store::SetText(name, DateTime::FromBinary(value).ToBinaryText());
}
void MinuteBoosterData::ResetAll() {
  if (!*_boosterNames) return;
  for (const std::string& name : *_boosterNames) Store::SetText(name, Time::Now().ToBinaryText());
}
