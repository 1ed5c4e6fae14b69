#pragma once

#include "game/core/time_from_event_helper.h"

namespace DailyReward {

// The calendar's time stamps, by trusted time once the app has set it.
class TimeFromEventHelper : public TimestampsBy<TimeFromEventHelper>, public LocalClock {
 public:
  static DateTime Now() { return *GetCurrentDateTime ? (*GetCurrentDateTime)() : Time::Now(); }
  using LocalClock::EndOfDay;

  inline static Static<Func<DateTime>> GetCurrentDateTime;
};

}   // namespace DailyReward
