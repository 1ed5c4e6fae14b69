/*
 * Looks up what the team screens draw: row templates, badges, medals and gift offers. Callers
 * start from I(), which gives default settings when there is no asset, so the settings themselves
 * need no null check. A lookup in them can still come back with nothing.
 */
#include "game/social/teams/ss_guild_setting.h"

#include "engine/scene/assets.h"
#include "game/social/kit/ss_setting.h"

namespace SocialServices::Demo::Advance {
DESCRIBE(TeamOfferData, FIELDS(OfferName, ExpireTime_Hour, ItemTemplate))
}
DESCRIBE(SSBadge, FIELDS(Id, Icon))
DESCRIBE(SSGuildSetting, FIELDS(MaxMember, LevelToShowGuild, MaxLevelRequired, GuildNameLimit, PriceCreateGuild, PriceEditGuild, SendMailAfterKick,
                                colorTextYou, colorTextOther, Cell_You, Cell_Other, Medals, Badges)
                             FIELDS(ItemAskCoin, ItemAskLive, ItemGuild, ItemLoading, ItemMemberGuild, ItemMeChat, ItemTheirChat, ItemNotification,
                                    ItemBadge) FIELDS(ExpireTimeNormalMessage_Hour, ExpireTimeNotifyMessage_Hour, CoinDonateID, StringAskCoin,
                                                      ExpireTimeDonateCoin_Hour, CoinReceived_Donate, TimerAskCoin, LiveDonateID, StringAskLive,
                                                      ExpireTimeDonateLive_Hour, LiveReceived_Donate, TimerAskLive, TeamOfferDatas))

Shared<SSGuildSetting> SSGuildSetting::I() {
  // Without the asset each call makes a new object, so a change to one is not seen by the next
  // caller.
  const auto all = SSSetting::I();
  return all && all->GuildSetting ? all->GuildSetting : New<SSGuildSetting>();
}
bool SSGuildSetting::HasSetting() {
  const auto all = SSSetting::I();
  return all && all->GuildSetting;
}

Ref<Node> SSGuildSetting::GetItemTemplate(GuildItemType type) const {
  // The enum value is the index, so this order must match GuildItemType.
  const std::string* const paths[] = {&ItemAskCoin, &ItemAskLive,   &ItemGuild,        &ItemLoading, &ItemMemberGuild,
                                      &ItemMeChat,  &ItemTheirChat, &ItemNotification, &ItemBadge};
  const auto at = static_cast<size_t>(type);
  // A value beyond the table or an empty path gives none, without a load.
  return at < std::size(paths) && !paths[at]->empty() ? Assets::Load<Node>(*paths[at]) : nullptr;
}

Shared<Sprite> SSGuildSetting::GetBadgeByID(const std::string& id, bool allowedEmpty) const {
  for (const SSBadge& badge : Badges)
    if (badge.Id == id) return badge.Icon;
  // An unknown id gives none if allowedEmpty, else the first badge; an empty list gives none
  // either way.
  return allowedEmpty || Badges.Empty() ? nullptr : Badges[0].Icon;
}
Shared<Sprite> SSGuildSetting::GetMedal(int rank) const {
  // With three medals, ranks 0 and 1 give index 0, rank 3 gives 2, and so does rank 9.
  return Medals.empty() ? nullptr : Medals[std::min(static_cast<size_t>(std::max(rank, 1)), Medals.size()) - 1];
}
const SocialServices::Demo::Advance::TeamOfferData* SSGuildSetting::GetTeamOfferData(const std::string& offerName) const {
  const int at = TeamOfferDatas.FindIndex([&](const auto& offer) { return offer.OfferName == offerName; });
  // Points into the list, so it must not outlive these settings or a change to the list.
  return at < 0 ? nullptr : &TeamOfferDatas[at];
}
