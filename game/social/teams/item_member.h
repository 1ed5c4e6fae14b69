#pragma once

#include "engine/ui/graphics/text.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/widgets/custom_view.h"
#include "game/social/profiles/avatar_item.h"
#include "game/social/teams/guild_info_advance.h"

struct ItemMemberData {
  std::string id;
  int topNumber = 1;   // from 1
  Shared<Sprite> spriteLeaderBoard;
  std::string name;
  int helps = 0;
  int64_t helpAt = 0;
  int level = 0;
  bool isYou = false;
  std::string role = "member";
  bool isMyOwnGuild = false;   // who looks leads this team
  ValueMap moreInfo{nullptr};
  Action<std::string> OnKick;

  // The members of a team as rows. One's own entry is shown as it will be while the team's document doesn't have it yet.
  static std::vector<ItemMemberData> Of(const GuildInfoAdvance& team, const Action<std::string>& onKick);
  static bool IsMyGuild(const GuildInfoAdvance& team);
  static bool IsMyOwnGuild(const GuildInfoAdvance& team);   // and the player leads it
};

// A member of a team in a list.
class ItemMember : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemMember, Component)

 public:
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override { UpdateUI(data); }
  virtual void UpdateUI(const Value& data);
  void OnClickItemMember();
  const ItemMemberData& Data() const { return data; }

 private:
  Ref<Text> textLeaderboard, nameGuild, helps, level, helpsTitle, levelTitle;
  Ref<Image> imageLeaderboard, background;
  Ref<Node> leaderObject;
  ItemMemberData data;
};

class MyItemMember : public ItemMember {
  COMPONENT(MyItemMember, ItemMember)
};

// The own team's members, on a page of their own.
class MyTeamView : public CustomViewCanvas {
  COMPONENT(MyTeamView, CustomViewCanvas)

 public:
  void Show() override;
  void UpdateUI(const Shared<GuildInfoAdvance>& team);
  void OnClickDetail();

 private:
  void InitList();
  Ref<Text> nameGuild, countMembers;
  Ref<Image> badgeGuild;
  Ref<InfiniteScrollRect> infiniteScroll;
  Shared<GuildInfoAdvance> team;
  bool IsInit = false;
};
