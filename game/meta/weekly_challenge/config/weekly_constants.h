#pragma once

struct WeeklyConstants {
  static constexpr const char* EventOutOfTime = "CHALLENGE ENDED";
  static constexpr const char* EventCompleted = "CHALLENGE COMPLETED";
  static constexpr const char* NoInternet = "NO INTERNET";
  static constexpr int MaxReFetchTry = 5;   // rounds of asking for the next season's configuration
};
