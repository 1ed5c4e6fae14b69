#pragma once

#include "engine/scene/node.h"
#include "game/social/kit/guild_item_type.h"
#include "game/social/mail/ss_gift_setting.h"
#include "game/social/mail/ss_mail_setting.h"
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
  // The templates of rows, by their paths.
  std::string ItemAskCoin, ItemAskLive, ItemGuild, ItemLoading = "Social/Loading", ItemMemberGuild, ItemMeChat, ItemTheirChat, ItemNotification,
                                                   ItemBadge;
  RECORD(SSGuildSetting)

  Ref<Node> GetItemTemplate(GuildItemType type) const;   // or none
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
