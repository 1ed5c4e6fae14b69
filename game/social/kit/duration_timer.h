#pragma once

#include "engine/base/base.h"

// When something may be done again, by its key in the store. It follows the backend's clock.
class DurationTimer {
 public:
  static DateTime Now();
  static void SetNextTimeDuration(const std::string& key, int hours);   // not before then
  static void ResetTimer(const std::string& key);                       // at once
  static DateTime GetNextTimeDuration(const std::string& key);
  static bool DoneTimer(const std::string& key) { return GetNextTimeDuration(key) <= Now(); }
  static void CheckTimer(const std::string& key, int hours);   // shortens one that was longer than it is meant to be now
};

// How long ago something was, in a few letters: "2h 5m ago". By the device's clock.
class GetTimer {
 public:
  static std::string ConvertTimerFromNow(DateTime ago);   // local
  static bool CheckTimerGreaterAHour(DateTime ago);       // at least two whole hours
};
