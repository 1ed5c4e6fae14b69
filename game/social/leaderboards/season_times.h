#pragma once

#include "engine/base/base.h"

// When seasons end on the device's clock, while the boards go by one of their own.
struct SeasonTimes {
  static int FindTimeZoneDiff();                       // whole hours between both
  static DateTime FirstDayOfNextMonth(DateTime now);   // as the board tells its month
  static DateTime EndOfMonth(DateTime now);            // as it is counted down
  static DateTime FirstDayOfNextQuarter(DateTime now);
  static std::string CalculateTimeToDisplay(DateTime start, DateTime end);   // "Mar 2026", "Apr 2026 - Jul 2026"
  static std::string ConvertMonthToWord(int month);
};

// The ranks of closed seasons, kept in files: those of the last five.
struct SeasonFiles {
  static void Save(const std::string& leaderboardId, const std::string& historyId, const List<ValueMap>& entries);
  static List<ValueMap> Load(const std::string& leaderboardId, const std::string& historyId);   // or none
};
