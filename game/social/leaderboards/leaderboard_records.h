#pragma once

#include "game/player/rewards/ss_gift_info.h"
#include "services/documents/documents.h"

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

struct SeasonalGiftConfig {
  List<SSGiftInfo> gifts;
  int minRank = 0, maxRank = 0;   // from 0, both included
};
struct SeasonalInfo {
  std::string lifeCycle;
  int historyTopCount = 0;   // so many are remembered of a season
  List<SeasonalGiftConfig> giftConfig;

  static SeasonalInfo Of(const Value& fields);
  const SeasonalGiftConfig* GiftsOf(int rank) const;   // the first that fits, or none
};

struct LeaderboardInfo {
  std::string id, name;      // the id is the document's
  std::string aggregation;   // how several scores of one player become one
  int topItemsLimit = 0;
  std::string sorting, type;
};
struct SeasonalLeaderboardInfo : LeaderboardInfo {
  SeasonalInfo seasonal;
  bool onProcessing = false;   // the season is being closed

  static SeasonalLeaderboardInfo Of(const Document& document);
};

// A season that is over.
struct SeasonalHistory {
  std::string id, leaderboardId, type;
  SeasonalInfo seasonal;
  DateTime startTime, endTime, ttl;   // universal

  static SeasonalHistory Of(const Document& document);
};

// The entries of a list in the cloud, each a map of its own that the boards may add to.
using LeaderboardEntries = List<ValueMap>;
LeaderboardEntries EntriesIn(const Value& list);

struct DemoExtension {
  // Two lists that overlap become one that is numbered without gaps: the best, and those around the player.
  static std::pair<LeaderboardEntries, LeaderboardEntries> MergeRanks(const LeaderboardEntries& topRanks, const LeaderboardEntries& aroundRanks);
  static bool IsContain(const LeaderboardEntries& entries, const std::string& uid);
};
