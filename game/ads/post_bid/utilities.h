#pragma once

#include "engine/time/routine.h"
#include "engine/time/time.h"

namespace KvtSDK::PostBidSDK {

// Log lines of the auction, with the time of day.
class Utilities {
 public:
  static void Log(const std::string& message) { ::Log::Info(Line(message)); }
  static void LogWarning(const std::string& message) { ::Log::Warning(Line(message)); }
  static void LogError(const std::string& message) { ::Log::Error(Line(message)); }
  static DateTime GetCurrentTime() { return Time::Now(); }
  static std::string ToDebugString(const ValueMap& map);   // "{a=1,b=2}"

 private:
  static std::string Line(const std::string& message);
};

struct PostBidSDKUtilities {
  static bool IsTablet();   // by its size in inches
};

}   // namespace KvtSDK::PostBidSDK

// Waits by their length, each made once.
class YieldInstructionCaching {
 public:
  static const Wait& GetWaitForSeconds(float seconds);   // of game time
  static const Wait& GetWaitForSecondsRealtime(float seconds);
  static const Wait& GetEndOfFrame();
};
