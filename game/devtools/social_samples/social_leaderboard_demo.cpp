/*
 * Pushes scores to three boards and shows their ranks in one list. The public methods send
 * requests to the leaderboard manager, and the answers come through the listener events bound in
 * OnStart. The top ranks and the ranks around the player are asked for separately, and Redraw
 * shows nothing until both lists have been filled once. A past season fills the first list and
 * empties the second. The history has to be loaded before one can step back through it.
 */
#include "game/devtools/social_samples/social_leaderboard_demo.h"

#include "engine/ui/graphics/image.h"
#include "game/devtools/social_samples/sample_rows.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"

DESCRIBE(SocialLeaderboardDemo,
         FIELDS(LeaderboardId, GuildLeaderboardId, SeasonalLeaderboardId, leaderboardItem, leaderboardTop10, leaderboardContent, topSprites)
             OPERATIONS(GetSeasonalLeaderboardInfo, PushScoreToLeaderboard, PushScoreToGuildLeaderboard, PushScoreToSeasonalLeaderboard, GetTopRanks,
                        GetTopFilterRanks, GetAroundRanks, GetCurrentRank, GetTopGuildRanks, GetGuildAroundRanks, GetSeasonalTopRanks,
                        GetSeasonalAroundRanks, GetSeasonalHistory, GetSeasonalHistoryRanks))

using SocialServices::Logger;

namespace {

// 30 days: 30 * 86400.
constexpr int kExpireTime = 2592000;   // seconds

LeaderboardManager& Boards() { return **LeaderboardManager::instance; }
// The game's own scores carry the player's profile, with his name in it.
std::string NameIn(const ValueMap& entry) {
  // A name in the entry itself goes before the one in moreInfo.
  return entry.Has("displayName") ? entry.Get("displayName").Text() : entry.Get("moreInfo")["displayName"].Text();
}
int RandomScore() { return GameRandom().Range(1, 300); }

}   // namespace

void SocialLeaderboardDemo::OnStart() {
  // This tab does nothing with a board's info, and clearing the event keeps an earlier handler
  // from answering in its place.
  LeaderboardListener::OnGetInfo->Clear();
  LeaderboardListener::OnGetTopRanks->Set({this, &SocialLeaderboardDemo::OnGetTopRanks});
  LeaderboardListener::OnGetCurrentRank->Set({this, &SocialLeaderboardDemo::OnGetCurrentRank});
  LeaderboardListener::OnGetAroundRanks->Set({this, &SocialLeaderboardDemo::OnGetAroundRanks});
  LeaderboardListener::Seasonal::OnLoadHistory->Set({this, &SocialLeaderboardDemo::OnLoadHistory});
  LeaderboardListener::Seasonal::OnLoadHistoryRanks->Set({this, &SocialLeaderboardDemo::OnLoadHistoryRanks});
}

// ---------------------------------------------------------------- asking

void SocialLeaderboardDemo::GetSeasonalLeaderboardInfo() { Boards().GetInfo(SeasonalLeaderboardId); }

void SocialLeaderboardDemo::PushScoreToLeaderboard() {
  // The country goes along with the score; GetTopFilterRanks asks with the same field of the
  // player.
  Boards().PushToLeaderboard(LeaderboardId, RandomScore(), {{"displayName", SampleRows::OfPlayer("displayName")}, {"expireTime", kExpireTime}},
                             SampleRows::OfPlayer("country"));
}
void SocialLeaderboardDemo::PushScoreToGuildLeaderboard() {
  Boards().PushToLeaderboard(GuildLeaderboardId, RandomScore(), {{"expireTime", kExpireTime}, {"isGuild", true}});
}
void SocialLeaderboardDemo::PushScoreToSeasonalLeaderboard() {
  // Always pushes 1 instead of a random score, and gives no expireTime.
  Boards().PushToLeaderboard(SeasonalLeaderboardId, 1, {{"displayName", SampleRows::OfPlayer("displayName")}});
}

void SocialLeaderboardDemo::GetTopRanks() { Boards().GetTopRanks(LeaderboardId, "all"); }
void SocialLeaderboardDemo::GetTopFilterRanks() {
  const std::string country = SampleRows::OfPlayer("country");
  // A player without a country gets the same ranks as from GetTopRanks.
  Boards().GetTopRanks(LeaderboardId, country.empty() ? "all" : country);
}
void SocialLeaderboardDemo::GetAroundRanks(bool filtered) { Boards().GetAroundRanks(LeaderboardId, MAX_AROUND_RANKS, "", filtered); }
void SocialLeaderboardDemo::GetCurrentRank(bool filtered) { Boards().GetRank(LeaderboardId, "", filtered); }
void SocialLeaderboardDemo::GetTopGuildRanks() { Boards().GetTopRanks(GuildLeaderboardId, "all"); }
void SocialLeaderboardDemo::GetGuildAroundRanks() { Boards().GetAroundRanks(GuildLeaderboardId, MAX_AROUND_RANKS); }
void SocialLeaderboardDemo::GetSeasonalTopRanks() { Boards().GetTopRanks(SeasonalLeaderboardId, "all"); }
void SocialLeaderboardDemo::GetSeasonalAroundRanks(bool filtered) { Boards().GetAroundRanks(SeasonalLeaderboardId, MAX_AROUND_RANKS, "", filtered); }
void SocialLeaderboardDemo::GetSeasonalHistory() {
  // The latest season comes first. GetSeasonalHistoryRanks counts on this order when it takes a
  // higher index for an earlier season.
  Boards().LoadHistory(SeasonalLeaderboardId, 0, {{FirestoreQueryMethod::ORDER_DESCENDING, "startTime"}});
}

// Steps through the seasons, where -1 is the current one and 0 the latest in the history. With
// three past seasons, 1 leads from -1 to 0 and on to 2; the next step would be 3 and is ignored,
// as is -2. Before the history is loaded its count is 0, so no step back is possible.
void SocialLeaderboardDemo::GetSeasonalHistoryRanks(int direction) {
  const int target = _currentLbHistoryIndex + direction;
  if (target == -1) {
    // The current season needs both requests, as its two lists come in separate answers.
    GetSeasonalTopRanks();
    GetSeasonalAroundRanks(false);
  } else if (target < -1 || target >= _historyList.Count()) {
    return;
  } else {
    const std::string season = _historyList[target].id;
    Logger::LogFormat("GetSeasonalHistoryRanks: {0} , {1}", season, target);
    // The highest value has to come first, because the place in the list is shown as the rank.
    Boards().LoadHistoryRanks(season, 10, {{FirestoreQueryMethod::ORDER_DESCENDING, "value"}});
  }
  // Moves on as soon as the request is sent, not when it is answered, so a second press goes one
  // season further even if the first answer is still on its way.
  _currentLbHistoryIndex = target;
}

// ---------------------------------------------------------------- answers

void SocialLeaderboardDemo::OnGetTopRanks(bool failed, std::string, ValueMap, Value answer) {
  // A failed or empty answer leaves the list on screen as it is.
  if (failed || !answer) return;
  _leaderboardList = EntriesIn(answer);
  Redraw();
}

void SocialLeaderboardDemo::OnGetAroundRanks(bool failed, std::string, ValueMap, Value answer) {
  Logger::Log("OnGetAroundRank done." + ToText(!failed));
  if (failed) return;
  _leaderboardAroundList = EntriesIn(answer["aroundPlayers"]);
  // Logged before Redraw, which replaces the list with the merged one.
  for (const ValueMap& entry : _leaderboardAroundList)
    Logger::LogFormat("Around Rank {0}: {1} ({2})", entry.Get("currentRank").Text(), NameIn(entry), entry.Get("value").Text());
  Redraw();
}

void SocialLeaderboardDemo::OnGetCurrentRank(bool failed, std::string error, ValueMap, Value answer) {
  // The rank in the answer isn't read; success only draws the lists again.
  if (!failed) return Redraw();
  Logger::Log(answer.Text());
  Logger::Log(error);
}

void SocialLeaderboardDemo::OnLoadHistory(bool failed, std::string, ValueMap, Value answer) {
  Logger::Log("OnLoadHistory done." + ToText(!failed));
  // Only keeps the seasons. Nothing is drawn until GetSeasonalHistoryRanks picks one of them.
  if (!failed) _historyList = answer.Get<List<Document>>();
}

void SocialLeaderboardDemo::OnLoadHistoryRanks(bool failed, std::string, ValueMap, Value answer) {
  Logger::Log("OnLoadHistoryRanks done." + ToText(!failed));
  if (failed) return;
  _leaderboardList = LeaderboardEntries();
  for (const Document& entry : answer.Get<List<Document>>()) _leaderboardList.Add(entry.fields);
  // Empty, not null: a past season has no ranks around the player, but with null Redraw would go
  // on waiting and show nothing.
  _leaderboardAroundList = LeaderboardEntries();
  Redraw();
}

// ---------------------------------------------------------------- the list

void SocialLeaderboardDemo::Redraw() {
  // Null means that this half hasn't been answered yet. Whichever answer comes second gets past
  // this line and draws both.
  if (!_leaderboardList || !_leaderboardAroundList) return;
  SampleRows::Clear(leaderboardContent);
  // The merged lists take the place of the received ones, so the next Redraw starts from them.
  std::tie(_leaderboardList, _leaderboardAroundList) = DemoExtension::MergeRanks(_leaderboardList, _leaderboardAroundList);
  // In the upper part the index is the rank, counted from zero.
  for (int i = 0; i < _leaderboardList.Count(); i++) AddRow(_leaderboardList[i], i);
  // With nobody around the player, the list ends without the divider added below.
  if (_leaderboardAroundList.Empty()) return;
  SampleRows::Add(leaderboardTop10, leaderboardContent);
  // These rows take their rank from the entry, since their place in the list says nothing about
  // it. It counts from zero as well: a currentRank of 41 is shown as 42. Without one, the index
  // stands in.
  for (int i = 0; i < _leaderboardAroundList.Count(); i++)
    AddRow(_leaderboardAroundList[i], _leaderboardAroundList[i].Get("currentRank").Get<int>(i));
}

// The position counts from zero and must not be negative, as it is an index into topSprites. With
// three sprites, positions 0 to 2 get a picture, and position 3 gets the text "4".
void SocialLeaderboardDemo::AddRow(const ValueMap& entry, int position) {
  const Ref<Node> row = SampleRows::Add(leaderboardItem, leaderboardContent);
  const bool hasPicture = position < static_cast<int>(topSprites.size());
  // The pattern holds both a picture and a number, and each row keeps just one of them.
  SampleRows::Hide(row, hasPicture ? "IndexText" : "IndexImage");
  if (hasPicture)
    row->Find("IndexImage")->Get<Image>()->SetSprite(topSprites[static_cast<size_t>(position)]);
  else
    SampleRows::Show(row, "IndexText", ToText(position + 1));
  SampleRows::Show(row, "Name", NameIn(entry));
  SampleRows::Show(row, "Score", entry.Get("value").Text());
}
