/*
 * Declares a tab that holds the ids of its boards, the patterns for its rows, the two lists on
 * show and the place in the season history. Public methods send requests; the private handlers
 * take the answers, and Redraw builds the rows from what they stored.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/social/leaderboards/leaderboard_manager.h"
#include "game/social/leaderboards/leaderboard_records.h"

// A tab of the social samples: three boards, to push scores to and to ask for ranks.
class SocialLeaderboardDemo : public Component {
  COMPONENT(SocialLeaderboardDemo, Component)

 public:
  // How many ranks are asked for around the player, on all three boards.
  static constexpr int MAX_AROUND_RANKS = 10;

  void GetSeasonalLeaderboardInfo();
  void PushScoreToLeaderboard();
  void PushScoreToGuildLeaderboard();
  void PushScoreToSeasonalLeaderboard();
  void GetTopRanks();
  void GetTopFilterRanks();   // of the player's country
  void GetAroundRanks(bool filtered);
  void GetCurrentRank(bool filtered);
  void GetTopGuildRanks();
  void GetGuildAroundRanks();
  void GetSeasonalTopRanks();
  void GetSeasonalAroundRanks(bool filtered);
  void GetSeasonalHistory();
  void GetSeasonalHistoryRanks(int direction);   // 1 is a season earlier

 protected:
  void OnStart() override;

 private:
  void OnGetTopRanks(bool failed, std::string error, ValueMap parameters, Value answer);
  void OnGetAroundRanks(bool failed, std::string error, ValueMap parameters, Value answer);
  void OnGetCurrentRank(bool failed, std::string error, ValueMap parameters, Value answer);
  void OnLoadHistory(bool failed, std::string error, ValueMap parameters, Value answer);
  void OnLoadHistoryRanks(bool failed, std::string error, ValueMap parameters, Value answer);
  void Redraw();
  void AddRow(const ValueMap& entry, int position);

  std::string LeaderboardId, GuildLeaderboardId, SeasonalLeaderboardId;
  Ref<Node> leaderboardItem, leaderboardTop10, leaderboardContent;
  // Pictures for the first places, best first; places beyond the last picture are shown as
  // numbers.
  std::vector<Shared<Sprite>> topSprites;
  // Null until the first answer, which is different from an empty list: Redraw waits for as long
  // as either is null.
  LeaderboardEntries _leaderboardList = nullptr, _leaderboardAroundList = nullptr;
  // From 0 on it is an index into _historyList, whose latest season comes first.
  int _currentLbHistoryIndex = -1;   // -1: the season that runs
  List<Document> _historyList;
};
