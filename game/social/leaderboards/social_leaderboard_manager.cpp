/*
 * Keeps the set of leaderboards in step: opening one hides the others, pushes go to the boards
 * that match, and the cloud's answers are sorted to their board by id. Login, profile and team
 * events are handed on to the boards, which keep lists and scores themselves. Leaving a team takes
 * two steps: PushScoreBeforeLeaveGuild sends the scores as they will be without the player, then
 * OnLeave refreshes the boards or, if leaving failed, pushes again. Tabs and buttons open boards
 * through the same ShowLeaderboard.
 */
#include "game/social/leaderboards/social_leaderboard_manager.h"

#include "engine/scene/follow.h"
#include "engine/ui/tweens.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/leaderboards/leaderboard_manager.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"

DESCRIBE(SocialLeaderboardManager, FIELDS(listLeaderboard) OPERATIONS(ShowLeaderboard, HideLeaderboard, PushLeaderboardByID, IncreaseSeasonalScore))
DESCRIBE(TagLBItem, FIELDS(leaderboardID, button))
DESCRIBE(TagLBController, FIELDS(TagParent, BG, Tags) OPERATIONS(OnSelectTag))
DESCRIBE(ButtonLeaderboard, FIELDS(leaderboardID))

using Hub = SocialAdvanceListener::Leaderboard;

void SocialLeaderboardManager::OnCreate() {
  // The first one created stays the instance; a later one doesn't replace it while it is set.
  if (!*Instance) Instance = this;
}
void SocialLeaderboardManager::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &SocialLeaderboardManager::OnLoggedIn);
  Follow(SocialListener::OnUpdatedProfile, this, &SocialLeaderboardManager::OnUpdatedProfile);
  Follow(Hub::OnClearLastPush, this, &SocialLeaderboardManager::OnClearLastPush);
  Follow(GuildListener::OnLeave, this, &SocialLeaderboardManager::OnLeave);
  Follow(LeaderboardListener::OnGetTopRanks, this, &SocialLeaderboardManager::OnGetTopRanks);
  Follow(LeaderboardListener::OnGetAroundRanks, this, &SocialLeaderboardManager::OnGetAroundRanks);
  Follow(LeaderboardListener::OnGetCurrentRank, this, &SocialLeaderboardManager::OnGetCurrentRank);
}

// ---------------------------------------------------------------- showing

void SocialLeaderboardManager::ShowLeaderboard(const std::string& leaderboardID, bool checkAndPush, bool hideAll) {
  for (const auto& board : listLeaderboard) {
    if (board->leaderboardID != leaderboardID) {
      // The others are hidden even when no board has the id asked for, and then none shows.
      board->OnHide(hideAll);
      continue;
    }
    board->OnShow(checkAndPush);
    leaderboardType = board->leaderboardType == LeaderboardType::GuildLeaderboard ? "guild" : "player";
    if (const auto game = *ISocialServicesData::Delegate)
      game->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_LEADERBOARD_VIEW,
                       {{"leaderboardId", leaderboardID}, {"leaderboardType", leaderboardType}});
  }
}
void SocialLeaderboardManager::HideLeaderboard(const std::string& leaderboardID) {
  if (const auto board = FindLeaderboardWithID(leaderboardID)) board->OnHide(true);
}
void SocialLeaderboardManager::HideAllLeaderboard() {
  if (const auto& manager = *Instance) manager->Each([](auto& board) { board.OnHide(true); });
}

Ref<SocialLeaderboardLayer> SocialLeaderboardManager::FindLeaderboardWithID(const std::string& leaderboardID) const {
  for (const auto& board : listLeaderboard)
    if (board->leaderboardID == leaderboardID) return board;
  SocialServices::Logger::LogError("Leaderboard Not Found In Leaderboard Manager");
  return nullptr;
}
bool SocialLeaderboardManager::CanShowLeaderboard() {
  const auto game = *ISocialServicesData::Delegate;
  // The same level limit as in the boards, plus a connection. A login isn't required, as a board
  // can show that it waits for one.
  return Device::IsConnected() && game && game->UserLevel() >= SSLeaderboardSetting::I()->LevelToShowLeaderboard;
}

// ---------------------------------------------------------------- pushing

void SocialLeaderboardManager::PushAllLeaderboard(bool forcePush) {
  if (const auto& manager = *Instance) manager->Each([&](auto& board) { board.PushScore(forcePush); });
}
void SocialLeaderboardManager::PushLeaderboardByType(LeaderboardType type, bool forcePush) {
  Each([&](auto& board) {
    if (board.leaderboardType == type) board.PushScore(forcePush);
  });
}
void SocialLeaderboardManager::PushLeaderboardByID(const std::string& leaderboardID, bool forcePush) {
  Each([&](auto& board) {
    if (board.leaderboardID == leaderboardID) board.PushScore(forcePush);
  });
}

void SocialLeaderboardManager::PushScoreBeforeLeaveGuild(const Action<>& callback) {
  GuildLbCount = 0;
  // Counted before the first push, since PushScore can answer before it returns: with two boards
  // of teams, a count taken along the way would reach 0 after the first.
  Each([&](auto& board) { GuildLbCount += board.leaderboardType == LeaderboardType::GuildLeaderboard; });
  LeaveCallback = callback;
  Each([&](auto& board) {
    // Set before the push, which reads it for the score and its data and then clears it.
    board.IsLeaveGuild = true;
    board.PushScore(true, Action<bool>([this, type = board.leaderboardType](bool) { PushCallback(type); }).With(this));
  });
}
void SocialLeaderboardManager::PushCallback(LeaderboardType type) {
  // A failed push counts as an answer too, so it doesn't hold up the leaving. Answers of players'
  // boards leave the count alone.
  if (type == LeaderboardType::GuildLeaderboard) GuildLbCount--;
  if (GuildLbCount != 0) return;
  // Keeps the callback to one run. With one team's board and two players' boards, the team's
  // answer takes the count from 1 to 0 and runs it; players' answers after that find -1 and stop
  // above.
  GuildLbCount = -1;
  if (LeaveCallback) LeaveCallback();
}

void SocialLeaderboardManager::ClearCache() {
  if (const auto boards = *LeaderboardManager::instance) boards->Caching->Clear();
  Each([](auto& board) { board.ClearCache(); });
}
void SocialLeaderboardManager::IncreaseSeasonalScore(const std::string& leaderboardID, int score) {
  // Raises the remembered score without pushing: 120 and 30 give 150. With nothing pushed yet, -1
  // is taken as 0, so 30 gives 30.
  if (const auto board = FindLeaderboardWithID(leaderboardID)) board->SetLastPush(std::max(board->GetLastPush(), 0) + score);
}
void SocialLeaderboardManager::GetEndTimeCurrentSeason(const std::string& leaderboardID, const Action<bool, std::string>& callback) {
  const auto board = FindLeaderboardWithID(leaderboardID);
  board ? board->OnGetLifeCycle(callback) : callback(false, "");
}
void SocialLeaderboardManager::GetCurrentRank(const std::string& leaderboardID, LeaderboardType type) {
  const bool isGuild = type == LeaderboardType::GuildLeaderboard;
  const auto boards = *LeaderboardManager::instance;
  // The answer comes back through OnGetCurrentRank. A player without a team has no team id to ask
  // with, so for a guild board nothing is requested.
  if (boards && (!isGuild || SocialAccountData::HasGuild())) boards->GetRank(leaderboardID, isGuild ? SocialAccountData::GuildId() : "");
}

// ---------------------------------------------------------------- what others tell

void SocialLeaderboardManager::OnLoggedIn(bool success) {
  Each([&](auto& board) { board.OnLoggedIn(success); });
}
void SocialLeaderboardManager::OnUpdatedProfile(bool success) {
  Each([&](auto& board) { board.OnUpdatedProfile(success); });
}
void SocialLeaderboardManager::OnClearLastPush() {
  // After this a score of 0 or more passes the comparison in CanPush again on LAST and MAXIMUM
  // boards.
  Each([](auto& board) { board.SetLastPush(-1); });
}
void SocialLeaderboardManager::OnLeave(bool isFaulted, std::string, Value) {
  if (isFaulted) return PushAllLeaderboard(true);   // as a full member again
  // Hidden boards drop their lists as well and ask again when they are opened.
  for (const auto& board : listLeaderboard) board->Later(1, Action<>(board, &SocialLeaderboardLayer::AfterLeaveGuild));
}

void SocialLeaderboardManager::OnGetTopRanks(bool isFaulted, std::string, ValueMap parameters, Value result) {
  // GetRanksData asks for the world with "all" and for a country with its code, so this tells
  // which half the answer belongs to.
  const bool isFilter = parameters.Get("filterValue").Text() != "all";
  const auto board = FindLeaderboardWithID(parameters.Get("leaderboardId").Text());
  if (board) isFaulted ? board->OnGetFailed(isFilter) : board->OnGetTopRanks(isFilter, result);
}
void SocialLeaderboardManager::OnGetAroundRanks(bool isFaulted, std::string, ValueMap parameters, Value result) {
  const bool isFilter = parameters.Get("filtered").Get<bool>();
  const auto board = FindLeaderboardWithID(parameters.Get("leaderboardId").Text());
  if (board) isFaulted ? board->OnGetFailed(isFilter) : board->OnGetAroundRanks(isFilter, result);
}
void SocialLeaderboardManager::OnGetCurrentRank(bool isFaulted, std::string, ValueMap parameters, Value result) {
  // The rank counts from 0 here and from 1 for the listeners: "0" is raised as 1. Text without a
  // readable number gives -1 and is dropped.
  const int rank = ParseInt(result["currentRank"].Text()).value_or(-1);
  if (!isFaulted && rank >= 0) Hub::OnGetRank->Raise(parameters.Get("leaderboardId").Text(), rank + 1);
}

// ---------------------------------------------------------------- tabs

void TagLBController::OnStart() {
  for (int i = 0; i < static_cast<int>(Tags.size()); i++) {
    // currentIndexTag is -1 until a tab is chosen; one chosen before the start keeps its look.
    if (i != currentIndexTag) AnimHide(i);
    Tag(i)->button->onClick.Add(Action<>([this, i] { OnSelectTag(i); }).With(this));
  }
}
void TagLBController::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &TagLBController::OnAccount);
  Follow(SocialListener::OnUpdatedProfile, this, &TagLBController::OnAccount);
}
void TagLBController::OnAccount(bool success) {
  if (success) CheckDeactive();
}
// Hides or shows the tabs as a whole. The boards call it too, when the connection changes.
void TagLBController::CheckDeactive() { TagParent->SetActive(SocialLeaderboardManager::CanShowLeaderboard()); }

void TagLBController::OnSelectTag(int index) {
  if (const auto& manager = *SocialLeaderboardManager::Instance) manager->ShowLeaderboard(Tag(index)->leaderboardID, true, true);
  CheckDeactive();
  // Has to run before currentIndexTag changes. Choosing the same tab again doesn't shrink it
  // first.
  if (currentIndexTag >= 0 && currentIndexTag != index) AnimHide(currentIndexTag);
  // The order counts: BG goes to the end first, then AnimShow puts the chosen tab after it, which
  // leaves the other tabs before both.
  BG->SetAsLast();
  AnimShow(index);
  currentIndexTag = index;
}

void TagLBController::AnimShow(int index) {
  const Ref<TagLBItem>& tag = Tag(index);
  tag->GetNode()->SetAsLast();
  // The chosen tab can't be pressed again until AnimHide frees it.
  tag->button->SetInteractable(false);
  tween::Of(tag->GetNode()).Kill();
  tween::Scale(tag->GetNode(), 1.15f, 0.2f);
}
void TagLBController::AnimHide(int index) {
  const Ref<TagLBItem>& tag = Tag(index);
  tag->button->SetInteractable(true);
  // A tween may still be running when tabs change within 0.2 seconds, and two would then set the
  // same scale.
  tween::Of(tag->GetNode()).Kill();
  tween::Scale(tag->GetNode(), 1, 0.2f);
}

void ButtonLeaderboard::OnStart() {
  // The manager is looked up at the press and not here, so the button may start before there is
  // one.
  Get<Button>()->onClick.Add(Action<>([this] {
                               if (const auto& manager = *SocialLeaderboardManager::Instance) manager->ShowLeaderboard(leaderboardID, true, true);
                             }).With(this));
}
