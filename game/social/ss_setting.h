#pragma once

#include "game/social/ss_login_setting.h"

struct SSLeaderboardSetting {
  int LevelToShowLeaderboard = 5;   // as players count
  RECORD(SSLeaderboardSetting)
};
struct SSGuildSetting {
  int LevelToShowGuild = 21;
  RECORD(SSGuildSetting)
};

// The settings of all social screens, each an asset of its own. None for screens that there aren't.
struct SSSetting {
  Shared<SSLoginSetting> LoginSetting;
  Shared<SSLeaderboardSetting> LeaderboardSetting;
  Shared<SSGuildSetting> GuildSetting;
  RECORD(SSSetting)

  static Shared<SSSetting> I();
};
