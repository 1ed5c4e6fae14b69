#pragma once

#include "engine/base/base.h"

// Until when each timed kind of the weekly challenge runs, on the device's clock. It only knows the kinds given to Init.
class MinuteBoosterData {
 public:
  static void Init(const List<std::string>& names);
  static bool IsBoosterMinute(const std::string& name);
  static std::string GetBoosterMinuteTime(const std::string& name);   // what is left: 05:07, or 26:03:09
  static void IncreaseBoosterMinute(const std::string& name, int minutes);
  static int64_t GetBoosterMinuteBinaryFormat(const std::string& name);   // as it is stored, 0 when absent
  static void SetBoosterMinuteBinaryFormat(const std::string& name, int64_t value);
  static List<std::string> GetMinuteBoosterNames() { return *_boosterNames ? _boosterNames->Copy() : List<std::string>(nullptr); }
  static void ResetAll();   // all of them end now

 private:
  static std::optional<DateTime> ExpiryOf(const std::string& name);
  inline static Static<List<std::string>> _boosterNames{nullptr};
};
