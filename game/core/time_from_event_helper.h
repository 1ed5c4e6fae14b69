#pragma once

#include "engine/device/store.h"
#include "engine/time/time.h"

// Remembers under a key when something happened, and answers questions about the time since: for what may happen once a day or
// every few hours. The clock tells now, and when a moment's day ends. A stored text that is no date counts as absent.
template <class Clock>
class TimestampsBy {
 public:
  static DateTime Now() { return Clock::Now(); }
  static void OnEventExecute(const std::string& key) { Store::SetText(key, Now().ToBinaryText()); }
  static DateTime GetDateTimeExecuteEvent(const std::string& key) { return Find(key).value_or(DateTime::kMin); }
  static TimeSpan TimeFromEvent(const std::string& key) {
    const auto stored = Find(key);
    return stored ? Now() - *stored : TimeSpan();
  }
  static TimeSpan TimeToNewDay(const std::string& key) {   // negative once the day is over
    const auto stored = Find(key);
    return stored ? Clock::EndOfDay(*stored) - Now() : TimeSpan();
  }

  static bool MeetConditionToExecuteNextEvent(const std::string& key, float waitingHours) {
    const TimeSpan elapsed = TimeFromEvent(key);
    return elapsed == TimeSpan() || elapsed.TotalHours() >= waitingHours;
  }
  // Whether a new calendar day has come. `onSkip` is called when at least one whole day lies between.
  static bool MeetConditionToExecuteNextEvent(const std::string& key, const Action<>& onSkip = nullptr) {
    const auto stored = Find(key);
    if (!stored) return true;
    const TimeSpan days = Now().Date() - stored->Date();
    if (days.Days() > 1 && onSkip) onSkip();
    return days.Days() > 0;
  }
  static void DeleteKey(const std::string& key) { Store::Delete(key); }

 private:
  static std::optional<DateTime> Find(const std::string& key) { return DateTime::FromBinaryText(Store::GetText(key)); }
};

struct LocalClock {
  static DateTime Now() { return Time::Now(); }
  static DateTime EndOfDay(DateTime moment) { return moment.Date() + TimeSpan{TimeSpan::kPerDay - TimeSpan::kPerSecond}; }
};

struct UniversalClock {
  static DateTime Now() { return Time::UtcNow(); }
  // On the device's clock, although the date is the universal one.
  static DateTime EndOfDay(DateTime moment) { return LocalClock::EndOfDay(moment).WithKind(DateKind::Local).ToUniversal(); }
};

using TimeFromEventHelper = TimestampsBy<LocalClock>;

// How countdowns show what is left: 01:35:00.
inline std::string CountdownText(TimeSpan left) { return Format("{0:00}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds()); }

namespace SupportLib {
using TimeFromEventHelper = TimestampsBy<UniversalClock>;
}
namespace WeeklyChallenge::Utilities {
using TimeFromEventHelper = TimestampsBy<UniversalClock>;
}
