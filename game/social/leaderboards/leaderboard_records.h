#pragma once

#include "engine/base/base.h"

// What leaderboards look like in the cloud. The values of texts stand in their documents.
struct LeaderboardConst {
  struct LeaderboardType {
    static constexpr const char *DEFAULT = "default", *SEASONAL = "seasonal";
  };
  struct Aggregation {
    static constexpr const char *LAST = "last", *MINIMUM = "minimum", *MAXIMUM = "maximum", *SUM = "sum";
  };
  struct Sorting {
    static constexpr const char *DESC = "desc", *ASC = "asc";
  };
  struct Seasonal {
    struct Lifecycle {
      static constexpr const char *MONTHLY = "monthly", *QUARTERLY = "quarterly";
    };
  };
};

struct SSGiftInfo;

struct LeaderboardInfo {
  std::string id, name;      // the id is the document's
  std::string aggregation;   // how several scores of one player become one
  int topItemsLimit = 0;
  std::string sorting, type;
  RECORD(LeaderboardInfo)
};

struct SeasonalGiftConfig {
  List<SSGiftInfo> gifts = nullptr;
  int minRank = 0, maxRank = 0;   // from 0, both included
  RECORD(SeasonalGiftConfig)
};
struct SeasonalInfo {
  std::string lifeCycle;
  int historyTopCount = 0;   // so many are remembered of a season
  List<SeasonalGiftConfig> giftConfig = nullptr;
  RECORD(SeasonalInfo)
};
struct SeasonalLeaderboardInfo : LeaderboardInfo {
  SeasonalInfo seasonal;
  bool onProcessing = false;   // the season is being closed
  RECORD(SeasonalLeaderboardInfo, LeaderboardInfo)
};

// A season that is over.
struct SeasonalHistory {
  std::string id, leaderboardId, type;
  SeasonalInfo seasonal;
  DateTime startTime, endTime, ttl;   // universal
  RECORD(SeasonalHistory)
};

struct LeaderboardRank {
  std::string id, leaderboardId, uid, filterValue;
  int value = 0;
  RECORD(LeaderboardRank)
};
