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
  _boosterNames = names;
  for (const std::string& name : names)
    if (const int minutes = Store::GetInt(WaitingKey(name))) {
      Store::Delete(WaitingKey(name));
      IncreaseBoosterMinute(name, minutes);
    }
}

std::optional<DateTime> MinuteBoosterData::ExpiryOf(const std::string& name) {
  if (!*_boosterNames || !_boosterNames->Contains(name)) return {};
  return DateTime::FromBinaryText(Store::GetText(name, "0")).value_or(DateTime::kMin);
}

bool MinuteBoosterData::IsBoosterMinute(const std::string& name) {
  const auto expiry = ExpiryOf(name);
  return expiry && Expiry::Left(*expiry) > TimeSpan();
}

void MinuteBoosterData::IncreaseBoosterMinute(const std::string& name, int minutes) {
  const auto expiry = ExpiryOf(name);
  if (!expiry) {
    Log::Error("Nobody takes the minutes of " + name + " yet: they are kept");
    return Store::SetInt(WaitingKey(name), AddSaturated(Store::GetInt(WaitingKey(name)), minutes));
  }
  Store::SetText(name, Expiry::Extended(*expiry, TimeSpan::FromMinutes(minutes)).ToBinaryText());
}
