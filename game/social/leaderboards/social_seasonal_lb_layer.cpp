/*
 * Draws a board whose scores restart with each season, lets the player page back through finished
 * seasons, and runs a separate countdown label. _currentLbHistoryIndex decides what is shown: -1
 * is the running season, described by _leaderboardInfo, and 0 upward picks an entry of
 * _historyList. OnPressHistoryDirection moves that index and takes ranks from memory, then from
 * SeasonFiles, then from the backend, until RefreshSeasonalHistory draws them. Replies arrive
 * late, so the code compares the index again before it touches the screen. An index of 0 or more
 * is valid only once the history list is loaded.
 */
#include "game/social/leaderboards/social_seasonal_lb_layer.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/leaderboards/leaderboard_manager.h"
#include "game/social/leaderboards/season_times.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(SeasonalTopPLayer, FIELDS(RectChest, IsYourselfBG, NameTxt, TeamNameTxt, TeamLogo, TeamLogoOffet, ScoreTxt, Flag, prefixTxt)
                                OPERATIONS(OnClickItem, OnClickChest))
DESCRIBE(SocialSeasonalLbLayer,
         FIELDS(topPlayers, historyNextBtn, historyPreviousBtn, timeText, runningOnly, closedOnly) OPERATIONS(OnPressHistoryDirection))
DESCRIBE(SeasonalCountDown, FIELDS(leaderboardID, DefaultText, FinishedCountDownText))

using Method = FirestoreQueryMethod;
using Lifecycle = LeaderboardConst::Seasonal::Lifecycle;

static constexpr const char* kLastEnd = "SocialServices_SeasonalLeaderboard_LastEndDate";

// ---------------------------------------------------------------- a step

void SeasonalTopPLayer::SetData(const ValueMap& entry) {
  player = LeaderboardPlayer::Of(entry);
  player.ShowPortraits(GetNode());
  NameTxt->SetText(player.userName);
  ScoreTxt->SetText(prefixTxt + player.score);
  TeamNameTxt->SetText(player.guildName);
  TeamNameTxt->SetActive(!player.guildName.empty());
  const Shared<Sprite> badge = SSGuildSetting::I()->GetBadgeByID(player.guildBadgeID, true);
  if (TeamLogo) {
    // The logo needs both a badge and a team name, the same condition CustomUI later reads back
    // from the node.
    TeamLogo->SetActive(badge && !player.guildName.empty());
    if (badge) TeamLogo->SetSprite(badge);
  }
  IsYourselfBG->SetActive(player.isMe);
  const Shared<Sprite> flag = player.country.empty() ? nullptr : SSCountry::GetFlagSpriteByCode(player.country);
  // With a country code the flag shows only if a sprite was found for it; without a code the node
  // keeps the state it had.
  Flag->SetActive(flag || !player.country.empty() ? static_cast<bool>(flag) : Flag->GetNode()->ActiveSelf());
  if (flag) Flag->SetSprite(flag);
  // Has to come after the logo was switched on or off, since the margin depends on that state.
  // Listeners are told last, when the step is filled.
  CustomUI();
  SocialAdvanceListener::Leaderboard::UpdateUITopSeasonal->Raise(this);
}
void SeasonalTopPLayer::CustomUI() {
  Vec4 margins = TeamNameTxt->Margins();
  // Makes room for the logo in front of the name: a logo 40 wide with an offset of 5 gives a
  // margin of 45, a hidden or absent one gives 0.
  margins.x = TeamLogo && TeamLogo->GetNode()->ActiveSelf() ? TeamLogo->GetNode()->Size().x + TeamLogoOffet : 0;
  TeamNameTxt->SetMargins(margins);
}
void SeasonalTopPLayer::SetGift(const List<SSGiftInfo>& gifts, bool isCurrentSeason) {
  _gifts = gifts;
  IsCurrentSeason = isCurrentSeason;
  // A null list and an empty one both hide the chest. The event is the one SetData raises, so
  // listeners hear of a step once for its player and once for its gifts.
  RectChest->SetActive(gifts && !gifts.Empty());
  SocialAdvanceListener::Leaderboard::UpdateUITopSeasonal->Raise(this);
}
void SeasonalTopPLayer::ResetData() {
  // The empty uid marks a free step: OnClickItem opens no menu for it.
  player.uid.clear();
  NameTxt->SetText("");
  ScoreTxt->SetText("");
  TeamNameTxt->SetActive(false);
  IsYourselfBG->SetActive(false);
}
void SeasonalTopPLayer::OnClickItem() {
  if (!player.uid.empty()) player.OpenMenu(TeamNameTxt->GetNode()->Position());
}

// ---------------------------------------------------------------- what was gathered

// Whoever hasn't gathered anything yet has no row that could be forced to change.
void SocialSeasonalLbLayer::PushScore(bool forcePush, const Action<bool>& callback) {
  SocialLeaderboardLayer::PushScore(forcePush && GetLastPush() >= 0, callback);
}

// ---------------------------------------------------------------- the document

void SocialSeasonalLbLayer::OnGetLifeCycle(const Action<bool, std::string>& callback) {
  // Answers at once when the document was read before; otherwise the answer comes after GetInfo
  // has loaded it.
  _leaderboardInfo ? callback(true, _leaderboardInfo->seasonal.lifeCycle) : GetInfo(callback);
}

void SocialSeasonalLbLayer::GetInfo(const Action<bool, std::string>& callback) {
  const auto boards = *LeaderboardManager::instance;
  if (!boards) return callback ? callback(false, "") : void();
  // The reply's own flag isn't read here: OnGetInfoLeaderboard judges by the document it gets.
  boards->GetInfo(leaderboardID, LeaderboardManager::Callback([=, this](bool, std::string, ValueMap, Value result) {
                                   OnGetInfoLeaderboard(result.Get<Document>(), callback);
                                 }).With(this));
}

void SocialSeasonalLbLayer::OnGetInfoLeaderboard(const Document& document, const Action<bool, std::string>& callback) {
  const auto answer = [&](bool success, const std::string& lifeCycle) {
    if (callback) callback(success, lifeCycle);
  };
  // A missing document or a board of another type answers false and leaves the info from an
  // earlier load in place.
  if (!document || document.fields.Get("type").Text() != LeaderboardConst::LeaderboardType::SEASONAL) return answer(false, "");
  _leaderboardInfo = SeasonalLeaderboardInfo::Of(document);
  const std::string& lifeCycle = _leaderboardInfo->seasonal.lifeCycle;
  // The answer goes out before the end time is worked out below, so a callback can't count on
  // CurrentEndTime being up to date yet.
  answer(true, lifeCycle);
  // The reply may come while an old season is on screen, whose chests must stay as they are.
  if (_currentLbHistoryIndex < 0) UpdateGiftTopThree(true);
  const DateTime now = Time::Now();
  if (lifeCycle == Lifecycle::MONTHLY) {
    currentEndTime = SeasonTimes::FirstDayOfNextMonth(now);
    currentStartTime = now;
  } else if (lifeCycle == Lifecycle::QUARTERLY) {
    currentEndTime = SeasonTimes::FirstDayOfNextQuarter(now);
    currentStartTime = currentEndTime.AddDays(-90);
  }
  // Any other life cycle leaves the end as it was. As long as that is unset, there is nothing to
  // store or show.
  if (currentEndTime == DateTime()) return;
  const auto last = DateTime::ParseAny(Store::GetText(kLastEnd));
  // The stored end only moves forward: with 1 May stored, a new end of 1 April changes nothing. A
  // text that can't be parsed counts as the default DateTime, so the new end wins.
  Store::SetText(kLastEnd, std::max(last.value_or(DateTime()), currentEndTime).ToText());
  if (_currentLbHistoryIndex < 0) timeText->SetText(SeasonTimes::CalculateTimeToDisplay(currentStartTime, currentEndTime));
}

// ---------------------------------------------------------------- the season that runs

const SeasonalInfo* SocialSeasonalLbLayer::Season() const {
  // The pointer leads into a member, so don't keep it across a reload of the history or of the
  // board's info. An index beyond the list makes at() throw.
  if (_currentLbHistoryIndex >= 0) return &_historyList.at(static_cast<size_t>(_currentLbHistoryIndex)).seasonal;
  return _leaderboardInfo ? &_leaderboardInfo->seasonal : nullptr;
}

void SocialSeasonalLbLayer::AddGiftToInfo(const ValueMap& entry, int rank) const {
  // Three outcomes: a band for this rank gives its gifts, a season without any gift bands sets
  // them to null, and a season that has bands but none for this rank leaves the entry's own value
  // alone.
  const SeasonalInfo* season = Season();
  const SeasonalGiftConfig* band = season ? season->GiftsOf(rank) : nullptr;
  if (band)
    entry.Set("gifts", band->gifts);
  else if (!season || season->giftConfig.Empty())
    entry.Set("gifts", nullptr);
}

// The first three stand on the steps, the others below in rows. Nobody stays on a step who isn't there any more.
void SocialSeasonalLbLayer::DrawTop(const LeaderboardEntries& entries) {
  // With three steps and five entries, ranks 0 to 2 go to the steps and 3 and 4 become rows. With
  // two entries the third step is reset.
  const int steps = static_cast<int>(topPlayers.size());
  for (int i = 0; i < entries.Count(); i++) {
    if (i >= steps) {
      AddGiftToInfo(entries[i], i);
      Draw(entries[i], i);
      continue;
    }
    entries[i].Set("rank", i);
    // Without the check for an empty myId, an entry that has no uid would count as the player's
    // own.
    entries[i].Set("isme", !myId.empty() && entries[i].Get("uid").Text() == myId);
    topPlayers[static_cast<size_t>(i)]->SetData(entries[i]);
  }
  for (int i = entries.Count(); !entries.Empty() && i < steps; i++) topPlayers[static_cast<size_t>(i)]->ResetData();
}

void SocialSeasonalLbLayer::UpdateGiftTopThree(bool isCurrentSeason) {
  const SeasonalInfo* season = Season();
  for (int i = 0; i < static_cast<int>(topPlayers.size()); i++) {
    // Season() follows the index, so the index must be set before this is called. A rank without a
    // band gets a null list, which hides its chest.
    const SeasonalGiftConfig* band = season ? season->GiftsOf(i) : nullptr;
    topPlayers[static_cast<size_t>(i)]->SetGift(band ? band->gifts : List<SSGiftInfo>(nullptr), isCurrentSeason);
  }
}

void SocialSeasonalLbLayer::RefreshItem() {
  if (_currentLbHistoryIndex >= 0) return SetLoadingLayer(false);   // an old season is looked at meanwhile
  SocialLeaderboardLayer::RefreshItem();
  UpdateGiftTopThree(true);
}

void SocialSeasonalLbLayer::OnShow(bool pushScore) {
  SocialLeaderboardLayer::OnShow(pushScore);
  StartRoutine(StartHistory());
}
void SocialSeasonalLbLayer::OnHide(bool hideAll) {
  SocialLeaderboardLayer::OnHide(hideAll);
  // The next OnShow starts with the running season again. It also keeps late ranks of an old
  // season from being drawn and ends their retries, since no list index equals -1.
  _currentLbHistoryIndex = -1;
}

// ---------------------------------------------------------------- seasons that are over

Routine SocialSeasonalLbLayer::StartHistory() {
  // Buttons and time are drawn from what is known already, and again once the list is there.
  UpdateSeasonalUI();
  co_await While([this] { return IsShowLoading; });
  const auto boards = *LeaderboardManager::instance;
  // The list is loaded once and kept between shows. A failed load leaves it empty, so the next
  // OnShow tries again.
  if (!_historyList.empty() || !boards) co_return UpdateSeasonalUI();
  // The descending start time gives the order that the index relies on: 0 is the season that began
  // last, and higher means older.
  boards->LoadHistory(leaderboardID, 0, {{Method::ORDER_DESCENDING, "startTime"}}, {},
                      LeaderboardManager::Callback([this](bool isFaulted, std::string, ValueMap, Value result) {
                        if (!isFaulted) OnLoadHistory(result);
                      }).With(this));
}
void SocialSeasonalLbLayer::OnLoadHistory(const Value& documents) {
  _historyList.clear();
  for (const Document& document : documents.Get<List<Document>>()) _historyList.push_back(SeasonalHistory::Of(document));
  UpdateSeasonalUI();
}

void SocialSeasonalLbLayer::OnPressHistoryDirection(int direction) {
  const int next = _currentLbHistoryIndex + direction;
  // With three old seasons the index runs from -1 to 2; a press that would lead to -2 or 3 is
  // ignored.
  if (next < -1 || next >= static_cast<int>(_historyList.size())) return;
  // Must be set before the branches below, because what they draw is looked up by this index.
  _currentLbHistoryIndex = next;
  if (next < 0)
    RefreshLeaderboardLayer();
  else if (_historyLeaderboardData.contains(_historyList[static_cast<size_t>(next)].id))
    RefreshSeasonalHistory();
  else
    return GetSeasonalHistoryRanks(next);
  UpdateSeasonalUI();
}

void SocialSeasonalLbLayer::GetSeasonalHistoryRanks(int index) {
  const std::string id = _historyList.at(static_cast<size_t>(index)).id;
  // Ranks kept on the device spare the request. They go into the map first, since
  // RefreshSeasonalHistory reads them from there.
  if (const auto kept = SeasonFiles::Load(leaderboardID, id)) {
    _historyLeaderboardData[id] = kept;
    UpdateSeasonalUI();
    return RefreshSeasonalHistory();
  }
  UpdateSeasonalUI();
  if (LoadingLayer) LoadingLayer->SetActive(true);
  if (const auto boards = *LeaderboardManager::instance)
    boards->LoadHistoryRanks(id, 0, {{Method::ORDER_DESCENDING, "value"}}, {},
                             LeaderboardManager::Callback([=, this](bool isFaulted, std::string, ValueMap, Value result) {
                               if (!isFaulted) return OnLoadHistoryRank(id, result);
                               // A failed load is tried again, but only while the same season is
                               // still on screen; paging away or hiding the layer ends the chain.
                               Later(2, Action<>([=, this] {
                                       if (_currentLbHistoryIndex == index) GetSeasonalHistoryRanks(index);
                                     }));
                             }).With(this));
}

void SocialSeasonalLbLayer::OnLoadHistoryRank(const std::string& historyId, const Value& documents) {
  // The reply is matched by id, not by the index at the time of asking, as the player may have
  // paged on. A season no longer in the list is dropped.
  const auto season = std::find_if(_historyList.begin(), _historyList.end(), [&](const SeasonalHistory& one) { return one.id == historyId; });
  if (season == _historyList.end()) return;
  LeaderboardEntries entries;
  // Copies, because DrawTop writes rank, isme and gifts into the entries.
  for (const Document& document : documents.Get<List<Document>>()) entries.Add(document.fields.Copy());
  _historyLeaderboardData[historyId] = entries;
  // A saved file is used instead of the backend on later visits, so an empty result, or one that
  // comes while the board is onProcessing, is kept in memory only.
  if (!entries.Empty() && !(_leaderboardInfo && _leaderboardInfo->onProcessing)) SeasonFiles::Save(leaderboardID, historyId, entries);
  UpdateSeasonalUI();
  // Ranks of a season that isn't on screen are only kept; drawing them would replace the one being
  // looked at.
  if (season - _historyList.begin() == _currentLbHistoryIndex) RefreshSeasonalHistory();
}

void SocialSeasonalLbLayer::RefreshSeasonalHistory() {
  MarkWhoIsMe();
  SetLoadingLayer(false);
  DeactiveListItem();
  // Both lookups use at(), so the index must be 0 or more and the ranks must already be in the
  // map. The callers see to both.
  DrawTop(_historyLeaderboardData.at(_historyList.at(static_cast<size_t>(_currentLbHistoryIndex)).id));
  UpdateGiftTopThree(false);
}

void SocialSeasonalLbLayer::UpdateSeasonalUI() {
  UpdateHistoryButtons();
  UpdateTimeShow();
}
void SocialSeasonalLbLayer::UpdateHistoryButtons() {
  // With three old seasons, index -1 offers only the way back, 0 and 1 offer both directions, and
  // 2 offers only the way forward, since 3 < 3 fails.
  historyNextBtn->SetActive(_currentLbHistoryIndex >= 0);
  historyPreviousBtn->SetActive(_currentLbHistoryIndex + 1 < static_cast<int>(_historyList.size()));
  if (runningOnly) runningOnly->SetActive(_currentLbHistoryIndex < 0);
  if (closedOnly) closedOnly->SetActive(_currentLbHistoryIndex >= 0);
}
void SocialSeasonalLbLayer::UpdateTimeShow() {
  if (_currentLbHistoryIndex >= 0) {
    const SeasonalHistory& season = _historyList.at(static_cast<size_t>(_currentLbHistoryIndex));
    return timeText->SetText(SeasonTimes::CalculateTimeToDisplay(season.startTime, season.endTime));
  }
  // While no end is known the document is asked for, and OnGetInfoLeaderboard writes the time
  // itself when it arrives. That is why no callback is needed.
  currentEndTime == DateTime() ? GetInfo(nullptr) : timeText->SetText(SeasonTimes::CalculateTimeToDisplay(currentStartTime, currentEndTime));
}

// ---------------------------------------------------------------- counting down

void SeasonalCountDown::OnStart() { Get<Text>()->SetText(DefaultText); }
void SeasonalCountDown::OnEnable() {
  // Each enabling starts the count again until the season has finished. The end time is kept, so a
  // later run needs no new request.
  if (!isFinishSeason) StartRoutine(Count());
}

std::string SeasonalCountDown::CalculateTimeToDisplay(DateTime now, DateTime end) {
  const TimeSpan rest = end - now;
  if (rest.ticks <= 0) return "";
  // Whole days are cut off and one is added: 2 days and 3 hours read "3 DAYS", and exactly 1 day
  // reads "2 DAYS". Below a day it becomes a clock such as "05:07:09".
  if (rest.TotalDays() >= 1) return ToText(static_cast<int>(rest.TotalDays()) + 1) + " DAYS";
  const auto two = [](int number) { return (number < 10 ? "0" : "") + ToText(number); };
  return two(rest.Hours()) + ":" + two(rest.Minutes()) + ":" + two(rest.Seconds());
}

Routine SeasonalCountDown::Count() {
  // The end time is requested only when Firebase is ready and a login has completed.
  co_await Until([] { return SocialServices::FirebaseManager::IsInitialized && !LoginManager::IsLoggingIn && LoginManager::IsLoggedIn(); });
  if (_currentEndTime == DateTime())
    if (const auto manager = *SocialLeaderboardManager::Instance)
      manager->GetEndTimeCurrentSeason(leaderboardID, Action<bool, std::string>([this](bool success, std::string lifeCycle) {
                                                        if (!success) return Get<Text>()->SetText(DefaultText);
                                                        if (lifeCycle == Lifecycle::MONTHLY) _currentEndTime = SeasonTimes::EndOfMonth(Time::Now());
                                                        if (lifeCycle == Lifecycle::QUARTERLY)
                                                          _currentEndTime = SeasonTimes::FirstDayOfNextQuarter(Time::Now());
                                                      }).With(this));
  // Waits for the callback above to set an end. After a failed answer none is set, and the label
  // stays at DefaultText.
  co_await Until([this] { return _currentEndTime != DateTime(); });
  while (!isFinishSeason) {
    const std::string left = CalculateTimeToDisplay(Time::Now(), _currentEndTime);
    // An empty text is the sign that the season is over. The flag ends this loop after the closing
    // text is written, and stops OnEnable from starting another.
    isFinishSeason = left.empty();
    Get<Text>()->SetText(isFinishSeason ? FinishedCountDownText : left);
    co_await RealSeconds(1);
  }
}
