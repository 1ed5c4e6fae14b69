#pragma once

#include "game/social/leaderboards/ss_leaderboard_setting.h"
#include "game/social/mail/ss_gift_setting.h"
#include "game/social/mail/ss_mail_setting.h"
#include "game/social/profiles/ss_login_setting.h"
#include "game/social/teams/ss_guild_setting.h"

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
  static bool IsUnlockLb();   // the player's level suffices
  static bool IsUnlockGuild();
  static std::vector<std::string> MissingSettings();   // the assets that there aren't
  static Shared<SSSetting> Load();                     // for tools: with every asset that there is
};
