#pragma once

#include "game/social/leaderboards/leaderboard_rows.h"
#include "game/social/leaderboards/social_leaderboard_layer.h"

// One of the three steps of a season.
class SeasonalTopPLayer : public Component {
  COMPONENT(SeasonalTopPLayer, Component)

 public:
  void SetData(const ValueMap& entry);
  void SetGift(const List<SSGiftInfo>& gifts, bool isCurrentSeason);
  void ResetData();
  void OnClickItem();
  void OnClickChest() { ItemSeasonalLeaderboard::ShowGifts(_gifts, RectChest->Position()); }
  const LeaderboardPlayer& Player() const { return player; }
  bool IsCurrentSeason = true;

 protected:
  void OnCreate() override { ResetData(); }
  virtual void CustomUI();

 private:
  Ref<Node> RectChest, IsYourselfBG;
  Ref<Text> NameTxt, TeamNameTxt, ScoreTxt;
  Ref<Image> TeamLogo, Flag;
  float TeamLogoOffet = 5;   // between logo and name
  std::string prefixTxt;     // before the score
  LeaderboardPlayer player;
  List<SSGiftInfo> _gifts = nullptr;
};

// A board whose scores begin anew with each season. One can look back at those that are over.
class SocialSeasonalLbLayer : public SocialLeaderboardLayer {
  COMPONENT(SocialSeasonalLbLayer, SocialLeaderboardLayer)

 public:
  int ScoreToPush() override { return GetLastPush(); }   // what was gathered since the last push
  void PushScore(bool forcePush, const Action<bool>& callback = nullptr) override;
  void AfterPushSuccess(int sent) override { SetLastPush(GetLastPush() - sent); }   // more may have come meanwhile
  void RefreshItem() override;
  void OnShow(bool pushScore) override;
  void OnHide(bool hideAll) override;
  void OnGetLifeCycle(const Action<bool, std::string>& callback) override;

  virtual void OnPressHistoryDirection(int direction);   // 1: an older season, -1: a newer one
  virtual void RefreshSeasonalHistory();
  virtual void UpdateSeasonalUI();
  int CurrentLbHistoryIndex() const { return _currentLbHistoryIndex; }   // -1: the season that runs
  DateTime CurrentEndTime() const { return currentEndTime; }

 private:
  const SeasonalInfo* Season() const;   // of the one that is shown; or none
  void AddGiftToInfo(const ValueMap& entry, int rank) const;
  void DrawTop(const LeaderboardEntries& entries) override;
  void UpdateGiftTopThree(bool isCurrentSeason);
  void UpdateHistoryButtons();
  void UpdateTimeShow();
  void GetInfo(const Action<bool, std::string>& callback);
  void OnGetInfoLeaderboard(const Document& document, const Action<bool, std::string>& callback);
  Routine StartHistory();
  void OnLoadHistory(const Value& documents);
  void GetSeasonalHistoryRanks(int index);
  void OnLoadHistoryRank(const std::string& historyId, const Value& documents);

  std::vector<Ref<SeasonalTopPLayer>> topPlayers;
  Ref<Button> historyNextBtn, historyPreviousBtn;
  Ref<Text> timeText;
  Ref<Node> runningOnly, closedOnly;   // what belongs to a season that runs, or that is over
  int _currentLbHistoryIndex = -1;
  std::vector<SeasonalHistory> _historyList;   // the newest first
  std::map<std::string, LeaderboardEntries> _historyLeaderboardData;
  DateTime currentStartTime, currentEndTime;
  std::optional<SeasonalLeaderboardInfo> _leaderboardInfo;
};

// Counts down to the end of the season that runs.
class SeasonalCountDown : public Component {
  COMPONENT(SeasonalCountDown, Component)

 public:
  static std::string CalculateTimeToDisplay(DateTime now, DateTime end);   // "" when it is over

 protected:
  void OnStart() override;
  void OnEnable() override;

 private:
  Routine Count();
  std::string leaderboardID, DefaultText = "Loading...", FinishedCountDownText = "Season ended";
  DateTime _currentEndTime;
  bool isFinishSeason = false;
};
