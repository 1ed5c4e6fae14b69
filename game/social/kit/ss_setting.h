#pragma once

#include "engine/ui/sprite_set.h"
#include "game/social/profiles/ss_login_setting.h"

struct SSLeaderboardSetting {
  int LevelToShowLeaderboard = 5;   // as players count
  RECORD(SSLeaderboardSetting)
};

struct SSBadge {
  std::string Id;
  RECORD(SSBadge)
};
struct SSGuildSetting {
  int LevelToShowGuild = 21;
  List<SSBadge> Badges;   // that a team can have; the first is the default
  RECORD(SSGuildSetting)
};

struct SSMailSetting {
  RECORD(SSMailSetting)
};
struct SSGiftSetting {
  Shared<SpriteSet> GiftAsset;   // the pictures of gifts in texts
  RECORD(SSGiftSetting)
};

// The settings of all social screens, each an asset of its own. None for screens that there aren't.
struct SSSetting {
  Shared<SSLoginSetting> LoginSetting;
  Shared<SSLeaderboardSetting> LeaderboardSetting;
  Shared<SSGuildSetting> GuildSetting;
  Shared<SSMailSetting> MailSetting;
  Shared<SSGiftSetting> GiftSetting;
  RECORD(SSSetting)

  static Shared<SSSetting> I();
  static bool HasSetting();
  static std::vector<std::string> MissingSettings();   // the assets that there aren't
  static Shared<SSSetting> Load();                     // for tools: with every asset that there is
};
