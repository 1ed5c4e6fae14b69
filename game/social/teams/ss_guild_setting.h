#pragma once

#include "engine/scene/node.h"
#include "engine/ui/graphics/sprite.h"
#include "game/social/kit/guild_item_type.h"

struct SSBadge {
  std::string Id;
  Shared<Sprite> Icon;
  RECORD(SSBadge)
};

namespace SocialServices::Demo::Advance {

// A gift to the whole team, as the chat shows it.
struct TeamOfferData {
  std::string OfferName;
  int ExpireTime_Hour = 168;
  std::string ItemTemplate;   // the path of its row
  RECORD(TeamOfferData)
};

}   // namespace SocialServices::Demo::Advance

// The asset "SocialServices/SSGuild": what teams are, cost and look like. Rows are named by the paths of their templates.
struct SSGuildSetting {
  int MaxMember = 50, LevelToShowGuild = 21;   // levels as players count
  int MaxLevelRequired = 50, GuildNameLimit = 20;
  int PriceCreateGuild = 0, PriceEditGuild = 0;
  bool SendMailAfterKick = true;
  Colour colorTextYou, colorTextOther;
  Shared<Sprite> Cell_You, Cell_Other;
  std::vector<Shared<Sprite>> Medals;
  List<SSBadge> Badges;   // the first is the default
  std::string ItemAskCoin, ItemAskLive, ItemGuild, ItemLoading = "Social/Loading", ItemMemberGuild, ItemMeChat, ItemTheirChat, ItemNotification,
                                                   ItemBadge;
  int ExpireTimeNormalMessage_Hour = 168, ExpireTimeNotifyMessage_Hour = 168;
  std::string CoinDonateID = "coin", StringAskCoin = "{displayname} asked for {count} coins";
  int ExpireTimeDonateCoin_Hour = 24, CoinReceived_Donate = 0, TimerAskCoin = 24;
  std::string LiveDonateID = "live", StringAskLive = "{displayname} asked for {count} lives";
  int ExpireTimeDonateLive_Hour = 4, LiveReceived_Donate = 0, TimerAskLive = 4;
  List<SocialServices::Demo::Advance::TeamOfferData> TeamOfferDatas;
  RECORD(SSGuildSetting)

  static Shared<SSGuildSetting> I();   // the defaults when the asset is missing
  static bool HasSetting();
  Ref<Node> GetItemTemplate(GuildItemType type) const;                                                        // or none
  Shared<Sprite> GetBadgeByID(const std::string& id, bool allowedEmpty) const;                                // else the first one for an unknown id
  Shared<Sprite> GetMedal(int rank) const;                                                                    // from 1; the last one for all behind
  const SocialServices::Demo::Advance::TeamOfferData* GetTeamOfferData(const std::string& offerName) const;   // or none
  const SocialServices::Demo::Advance::TeamOfferData* GetTeamOfferData(int index) const { return &TeamOfferDatas[index]; }
};
