#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/leaderboards/leaderboard_records.h"

ENUM(LeaderboardType, PlayerLeaderboard, GuildLeaderboard)

// "World" and one's country: the half that isn't chosen can be pressed.
class ButtonFilterLeaderboard : public Component {
  COMPONENT(ButtonFilterLeaderboard, Component)

 public:
  void UpdateUI(bool isFilter);
  virtual void SetInteractable(bool value);
  virtual void UpdateText() {}

 protected:
  void OnStart() override;

 private:
  bool IsFilter = false;   // it stands for the country
  Ref<Button> MyButton;
  Ref<Node> chosen, open;   // what shows in either case
};

class ButtonCountryLeaderboard : public ButtonFilterLeaderboard {
  COMPONENT(ButtonCountryLeaderboard, ButtonFilterLeaderboard)

 public:
  void UpdateText() override;

 private:
  std::vector<Ref<Text>> txtCountry;
  std::vector<Ref<Image>> flags;
  std::string country;
};

// One board: pushes the score, when that is worth it, and shows the best and those around the player, of the world or of the country.
class SocialLeaderboardLayer : public Component {
  COMPONENT(SocialLeaderboardLayer, Component)

 public:
  virtual void OnShow(bool pushScore);
  virtual void OnHide(bool hideAll);
  virtual void OnLoggedIn(bool success);
  virtual void OnUpdatedProfile(bool success);
  virtual int ScoreToPush();
  virtual void PushScore(bool forcePush, const Action<bool>& callback = nullptr);
  virtual void AfterPushSuccess(int currentScore) { SetLastPush(currentScore); }
  virtual bool CanPush(int currentScore, bool forcePush);
  int GetLastPush() const;   // -1: none yet
  virtual void SetLastPush(int value);
  virtual void OnClickLbButton(bool isFilter);
  virtual void UpdateCountryText();
  virtual bool IsCaching();
  virtual void AfterLeaveGuild();
  virtual void ClearCache();
  virtual void RefreshLeaderboardLayer();
  virtual void SetLoadingLayer(bool active);
  virtual void GetRanksData(bool isFilter);
  virtual void RefreshItem();
  virtual void OnGetTopRanks(bool isFilter, const Value& result);
  virtual void OnGetAroundRanks(bool isFilter, const Value& result);
  void OnGetFailed(bool isFilter);   // it asks again, ever more rarely
  virtual void DeactiveListItem();
  virtual void OnGetLifeCycle(const Action<bool, std::string>& callback);

  LeaderboardType leaderboardType = LeaderboardType::PlayerLeaderboard;
  std::string leaderboardID;
  bool IsLeaveGuild = false;   // the next push is that of somebody who leaves his team
  bool IsShowLoading = false, IsShowLB = false;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  virtual void InitScrollview();
  virtual void AddInfiniteItem(const Value& data, int item, bool isMe);
  std::string KeyOfLastPush() const;
  void MarkWhoIsMe();
  virtual void DrawTop(const LeaderboardEntries& entries);
  void Draw(const ValueMap& entry, int rank);   // adds what the row needs to know, and the row
  LeaderboardEntries& TopList() { return lists[lastFilter].top; }
  LeaderboardEntries& AroundList() { return lists[lastFilter].around; }
  bool IsGuild() const { return leaderboardType == LeaderboardType::GuildLeaderboard; }

  Ref<Node> panel, ScrollView, MainLayerLeaderBoard, NoInternetLayer, LockedLayer, LoadingLayer;
  Ref<Text> LockedLayer_Text, LoadingLayer_Text;
  std::vector<Ref<ButtonFilterLeaderboard>> buttonFilterLeaderboards;
  std::string Aggregation;                     // when a score is pushed
  int LimitAroundRank = 10, expireTime = 30;   // days
  bool UsingLastPush = true;
  Ref<Node> itemLeaderBoard, itemTopSpacing;   // the rows' templates
  Ref<InfiniteScrollRect> infiniteScroll;
  std::string myId;
  bool lastFilter = false;   // whether the country is shown

 private:
  bool CanGetGuildAroundRank(bool isFilter) const;
  bool AddPushingData();   // false for an empty team, and until the player's own is loaded
  void OnGetRankData(bool isFilter);

  struct View {
    LeaderboardEntries top, around;
    bool hasTop = false, hasAround = false;   // of the present request
    double asked = -10;
  } lists[2];
  ValueMap pushingData;
  bool isPushingScoreToLeaderboard = false, IsInitScrollview = false, wasOnline = true;
  bool hasPoppedUp = false;
  float wait = 1;   // until it asks again
  bool isWaiting = false;
};
