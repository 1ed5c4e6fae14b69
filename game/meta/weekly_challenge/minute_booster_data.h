#pragma once

#include "engine/base/base.h"

// Until when each timed kind of the weekly challenge runs, on the device's clock. It only knows the kinds given to Init.
class MinuteBoosterData {
 public:
  static void Init(const List<std::string>& names);
  static bool IsBoosterMinute(const std::string& name);
  static void IncreaseBoosterMinute(const std::string& name, int minutes);

 private:
  static std::optional<DateTime> ExpiryOf(const std::string& name);
  inline static Static<List<std::string>> _boosterNames;
};
