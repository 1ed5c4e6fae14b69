#pragma once

#include "engine/base/base.h"

// Cooldowns by key, on the clock that players can't set. Nothing waits yet.
class DurationTimer {
 public:
  static DateTime Now();
  static void SetNextTimeDuration(const std::string& /*key*/, int /*hours*/) {}
  static void ResetTimer(const std::string& /*key*/) {}   // due at once
  static DateTime GetNextTimeDuration(const std::string& /*key*/) { return Now(); }
  static bool DoneTimer(const std::string& /*key*/) { return true; }
  static void CheckTimer(const std::string& /*key*/, int /*hours*/) {}   // shortens what lies too far ahead
};
