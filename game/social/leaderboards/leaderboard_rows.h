#pragma once

#include "engine/ui/graphics/text.h"
#include "engine/ui/pointer_events.h"
#include "game/player/rewards/ss_gift_info.h"
#include "game/social/kit/lists/infinite_scroll_item.h"
#include "game/social/profiles/avatar_item.h"

// What an entry of a board says about a player. One's own name and country are those of now, not of the last push.
struct LeaderboardPlayer {
  std::string uid, userName, country, guildID, guildName, guildBadgeID, score;
  int rank = 0;   // from 0
  bool isMe = false;
  ValueMap profile{nullptr};   // what the portrait is made of; or none

  static LeaderboardPlayer Of(const ValueMap& entry);
  void ShowPortraits(const Ref<Node>& row) const;   // all below it that aren't always one's own
  void OpenMenu(Vec3 position) const;               // with what there is to see of him
};

class ItemLeaderBoard : public Component {
  COMPONENT(ItemLeaderBoard, Component)

 public:
  virtual void UpdateUI(const ValueMap& /*infor*/) {}
};

class ItemPlayerLeaderboard : public ItemLeaderBoard, public IInfiniteScrollItem {
  COMPONENT(ItemPlayerLeaderboard, ItemLeaderBoard)

 public:
  void UpdateUI(const ValueMap& infor) override;
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override;
  void OnClickItem();
  const LeaderboardPlayer& Player() const { return player; }

  Action<ValueMap> OnUpdateData;

 protected:
  virtual void CustomUI();   // where name, team and badge stand
  ValueMap _infor{nullptr};

 private:
  Ref<Image> BG, Flag, Medal, GuildBadge;
  Ref<Node> RankGO;
  Ref<Text> Rank, UserName, GuildName, Score, txtScore;
  LeaderboardPlayer player;
};

// In a season the first places find a chest at the end of their row.
class ItemSeasonalLeaderboard : public ItemPlayerLeaderboard {
  COMPONENT(ItemSeasonalLeaderboard, ItemPlayerLeaderboard)

 public:
  void SetGift(const List<SSGiftInfo>& gifts);
  void OnClickChest();
  static void ShowGifts(const List<SSGiftInfo>& gifts, Vec3 position);

 protected:
  void CustomUI() override;

 private:
  Ref<Node> RectChest;
  List<SSGiftInfo> _gifts = nullptr;
};

class ItemGuildLeaderboard : public ItemLeaderBoard, public IInfiniteScrollItem {
  COMPONENT(ItemGuildLeaderboard, ItemLeaderBoard)

 public:
  void UpdateUI(const ValueMap& infor) override;
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override;
  virtual void OnClickGuildItem();

 protected:
  void Fill(const ValueMap& infor);
  Ref<Image> BG, Flag, Medal;
  Ref<Node> RankGO;
  Ref<Text> Rank, Name_, Capacity, Score, txtCapacity, txtScore;
  std::string guildID;
};

// The same for lists that the game fills by itself.
class QbItemGuildLeaderboard : public ItemGuildLeaderboard {
  COMPONENT(QbItemGuildLeaderboard, ItemGuildLeaderboard)

 public:
  void UpdateUI(const ValueMap& infor) override;
  void OnClickGuildItem() override {}
};

// Holds the parts of a row that somebody else fills.
class QbItemLeaderBoard : public Component {
  COMPONENT(QbItemLeaderBoard, Component)

 public:
  Ref<Image> BG, Flag, Medal;
  Ref<Node> RankGO;
  Ref<Text> Rank, Name_, Score;
};

// Choosing from a list sounds like pressing a button.
class DropdownListerner : public Component, public PointerClickHandler {
  COMPONENT(DropdownListerner, Component)

 public:
  void OnPointerClick(const PointerEvent&) override;
};

// Between the best and those around the player.
class ItemTopSpacing : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemTopSpacing, Component)

 public:
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override { txtTopCount->SetText(prefixStr + data.Text()); }

 private:
  std::string prefixStr = "TOP ";
  Ref<Text> txtTopCount;
};
