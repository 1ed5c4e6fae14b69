#pragma once

#include "engine/base/base.h"

struct SSLeaderboardSetting {
  int LevelToShowLeaderboard = 5;   // as players count
  RECORD(SSLeaderboardSetting)
};
struct SSGuildSetting {
  int LevelToShowGuild = 21;
  RECORD(SSGuildSetting)
};

// The settings of all social screens.
struct SSSetting {
  SSLeaderboardSetting LeaderboardSetting;
  SSGuildSetting GuildSetting;
  RECORD(SSSetting)

  static Shared<SSSetting> I();   // none while there are no social screens
};
