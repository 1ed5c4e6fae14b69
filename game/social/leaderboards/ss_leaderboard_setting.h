#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/events/schedule/enum_string.h"

// The boards' clock, by its hours from universal time.
ENUM(RegionTimezone, Pacific_Midway = -11, Pacific_Honolulu, America_Anchorage, America_Los_Angeles, America_Boise, America_Bahia_Banderas,
     America_New_York, America_Montserrat, America_Sao_Paulo, Atlantic_South_Georgia, Atlantic_Azores, Europe_London, Europe_Amsterdam,
     Europe_Helsinki, Asia_Qatar, Asia_Dubai, Asia_Oral, Asia_Dhaka, Asia_Bangkok, Asia_Hong_Kong, Asia_Tokyo, Australia_Sydney, Antarctica_Casey,
     Antarctica_McMurdo, Pacific_Apia, Pacific_Kiritimati)

struct LeaderboardData {
  std::string LeaderboardID, LeaderboardName, Aggregation;
  int LimitTopRank = 0;
  RECORD(LeaderboardData)
};

// The asset "SocialServices/SSLeaderboard".
struct SSLeaderboardSetting {
  int LevelToShowLeaderboard = 5;         // as players count
  List<LeaderboardData> Leaderboards;     // all that the game has
  std::vector<Shared<Sprite>> Medals;     // of the first ranks
  Shared<Sprite> Cell_You, Cell_Other;    // what lies behind a row
  std::vector<Shared<Sprite>> Cell_Top;   // and behind the first ones
  Colour colorTextYou, colorTextOther;
  std::string timezone = "America/Los_Angeles (UTC-8)";
  RECORD(SSLeaderboardSetting)

  static Shared<SSLeaderboardSetting> I();   // the defaults when the asset is missing
  static bool HasSetting();
  Shared<Sprite> GetMedal(int index) const;   // from 0; the last one for all behind
  Shared<Sprite> GetCell(int rank, bool isMe) const;
  int TimezoneHours() const;   // 0 for an unknown one
};

// The boards' ids in the cloud.
struct SocialLeaderboardData {
  static const char *const UserLevel, *const GuildLevel, *const Season;
};
