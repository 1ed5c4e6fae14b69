#pragma once

#include "game/core/time_from_event_helper.h"

namespace DailyReward {

// What a time service answers.
struct TimeData {
  std::string unixtime;
  std::string Text() const { return "unixtime: " + unixtime; }
};

// The calendar's time stamps, by trusted time once the app has set it.
class TimeFromEventHelper : public TimestampsBy<TimeFromEventHelper>, public LocalClock {
 public:
  static DateTime Now() { return *GetCurrentDateTime ? (*GetCurrentDateTime)() : Time::Now(); }
  using LocalClock::EndOfDay;
  static int DayDiffFromEvent(const std::string& key) {   // calendar days; negative when it lies ahead
    const auto stored = DateTime::FromBinaryText(Store::GetText(key));
    return stored ? static_cast<int>((Now().Date() - stored->Date()).Days()) : 0;
  }

  inline static Static<Func<DateTime>> GetCurrentDateTime;
};

}   // namespace DailyReward
