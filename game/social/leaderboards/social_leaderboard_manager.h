#pragma once

#include "game/core/singletons.h"
#include "game/social/leaderboards/social_leaderboard_layer.h"

// All leaderboards: one shows, the others are hidden. Brings the answers of the cloud to their boards.
class SocialLeaderboardManager : public Component {
  COMPONENT(SocialLeaderboardManager, Component)

 public:
  inline static Static<Ref<SocialLeaderboardManager>> Instance;   // none outside of the main scene
  static void PushAllLeaderboard(bool forcePush);                 // the player's scores
  static void HideAllLeaderboard();

  void ShowLeaderboard(const std::string& leaderboardID, bool checkAndPush = true, bool hideAll = true);
  void HideLeaderboard(const std::string& leaderboardID);
  Ref<SocialLeaderboardLayer> FindLeaderboardWithID(const std::string& leaderboardID) const;   // logs when there is none
  static bool CanShowLeaderboard();
  void PushLeaderboardByType(LeaderboardType type, bool forcePush);
  void PushLeaderboardByID(const std::string& leaderboardID, bool forcePush);
  void PushScoreBeforeLeaveGuild(const Action<>& callback);   // once the boards of teams know
  void ClearCache();
  void GetCurrentRank(const std::string& leaderboardID, LeaderboardType type);   // told by SocialAdvanceListener
  void IncreaseSeasonalScore(const std::string& leaderboardID, int score);
  void GetEndTimeCurrentSeason(const std::string& leaderboardID, const Action<bool, std::string>& callback);

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  template <class F>
  void Each(F call) const {
    for (const auto& board : listLeaderboard) call(*board);
  }
  void PushCallback(LeaderboardType type);
  void OnLoggedIn(bool success);
  void OnUpdatedProfile(bool success);
  void OnClearLastPush();
  void OnLeave(bool isFaulted, std::string exception, Value data);
  void OnGetTopRanks(bool isFaulted, std::string exception, ValueMap parameters, Value result);
  void OnGetAroundRanks(bool isFaulted, std::string exception, ValueMap parameters, Value result);
  void OnGetCurrentRank(bool isFaulted, std::string exception, ValueMap parameters, Value result);

  std::vector<Ref<SocialLeaderboardLayer>> listLeaderboard;
  std::string leaderboardType;   // "player" or "guild": of the board shown last
  int GuildLbCount = 0;          // boards of teams that still have to answer while the player leaves
  Action<> LeaveCallback;
};

// Opens one of the boards.
class TagLBItem : public Component {
  COMPONENT(TagLBItem, Component)

 public:
  std::string leaderboardID;
  Ref<Button> button;
};

// The boards' tabs.
class TagLBController : public SceneSingleton<TagLBController> {
  COMPONENT(TagLBController, Component)

 public:
  void OnSelect() { OnSelectTag(std::max(currentIndexTag, 0)); }   // the one shown last
  void OnSelectTag(int index);
  void CheckDeactive();

 protected:
  void OnStart() override;
  void OnEnable() override;

 private:
  const Ref<TagLBItem>& Tag(int index) const { return Tags.at(static_cast<size_t>(index)); }
  void AnimShow(int index);
  void AnimHide(int index);
  void OnAccount(bool success);

  Ref<Node> TagParent, BG;
  std::vector<Ref<TagLBItem>> Tags;
  int currentIndexTag = -1;
};

// Opens one board.
class ButtonLeaderboard : public Component {
  COMPONENT(ButtonLeaderboard, Component)

 protected:
  void OnStart() override;

 private:
  std::string leaderboardID;
};
