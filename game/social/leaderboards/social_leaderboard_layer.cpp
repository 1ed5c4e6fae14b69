/*
 * Runs a single leaderboard on the screen: it decides whether the local score goes to the cloud,
 * and fetches and draws the top rows plus those around the player or the team. Opening it shows
 * the rows it holds, asks for newer ones and may push the score; a successful push empties the
 * lists. The world and the country each have an entry in lists, picked by lastFilter, and new rows
 * are drawn once both the top and the around part are in. Requests leave through
 * LeaderboardManager, and answers return through OnGetTopRanks, OnGetAroundRanks or OnGetFailed.
 */
#include "game/social/leaderboards/social_leaderboard_layer.h"

#include "engine/base/codec.h"
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/leaderboards/leaderboard_manager.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/profiles/ss_login_setting.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(ButtonFilterLeaderboard, FIELDS(IsFilter, MyButton, chosen, open))
DESCRIBE(ButtonCountryLeaderboard, FIELDS(txtCountry, flags))
DESCRIBE(SocialLeaderboardLayer, FIELDS(panel, ScrollView, MainLayerLeaderBoard, NoInternetLayer, LockedLayer, LockedLayer_Text, LoadingLayer,
                                        LoadingLayer_Text, buttonFilterLeaderboards, leaderboardType, leaderboardID, Aggregation, LimitAroundRank,
                                        UsingLastPush, expireTime, itemLeaderBoard, itemTopSpacing, infiniteScroll) OPERATIONS(OnClickLbButton))

using Data = SocialAccountData;

namespace {

constexpr int kSecondsOfDay = 86400;

bool IsSignedIn() { return *UserManager::CurrentUser && LoginManager::IsLoggedIn(); }
bool IsUnlocked() {
  const auto game = *ISocialServicesData::Delegate;
  return game && game->UserLevel() >= SSLeaderboardSetting::I()->LevelToShowLeaderboard;
}
void Show(const Ref<Node>& node, bool on) {
  if (node) node->SetActive(on);
}

}   // namespace

// ---------------------------------------------------------------- the two halves

void ButtonFilterLeaderboard::OnStart() {
  SetInteractable(MyButton->Interactable());
  UpdateText();
}
// With the country shown (true), the button whose IsFilter is true is disabled and marked as
// chosen, and the world's can be pressed.
void ButtonFilterLeaderboard::UpdateUI(bool isFilter) { SetInteractable(IsFilter != isFilter); }
void ButtonFilterLeaderboard::SetInteractable(bool value) {
  MyButton->SetInteractable(value);
  Show(chosen, !value);
  Show(open, value);
}
void ButtonCountryLeaderboard::UpdateText() {
  country = Data::UserCountry();
  for (const auto& text : txtCountry) text->SetText(SSCountry::GetNameByCode(country));
  for (const auto& flag : flags)
    if (const auto sprite = SSCountry::GetFlagSpriteByCode(country)) flag->SetSprite(sprite);
}

// ---------------------------------------------------------------- pushing

std::string SocialLeaderboardLayer::KeyOfLastPush() const { return "SSVA" + leaderboardID; }
// Kept for each board under its own key. As -1 lies below 0, a first score of 0 still passes
// CanPush for LAST and MAXIMUM.
int SocialLeaderboardLayer::GetLastPush() const { return Store::GetInt(KeyOfLastPush(), -1); }
void SocialLeaderboardLayer::SetLastPush(int value) { Store::SetInt(KeyOfLastPush(), value); }

int SocialLeaderboardLayer::ScoreToPush() {
  // A team's score depends on IsLeaveGuild, so the flag has to be set before PushScore is called.
  if (IsGuild()) return static_cast<int>(Data::GuildScore(IsLeaveGuild));
  const auto game = *ISocialServicesData::Delegate;
  return game ? game->LeaderboardScore(leaderboardID) : 0;
}

bool SocialLeaderboardLayer::CanPush(int currentScore, bool forcePush) {
  if (!Data::IsSetUserNameAndCountry() || (IsGuild() && !Data::CanPushGuildLb())) return false;
  if (forcePush || !UsingLastPush) return true;
  // With 120 pushed last, LAST lets 90 through but not 120; MAXIMUM lets 121 through but neither
  // 120 nor 90.
  if (Aggregation == LeaderboardConst::Aggregation::LAST) return currentScore != GetLastPush();
  if (Aggregation == LeaderboardConst::Aggregation::MAXIMUM) return currentScore > GetLastPush();
  // SUM takes the score as points to add, so the last push doesn't matter and 0 isn't worth
  // sending. An unknown Aggregation ends here as false.
  return Aggregation == LeaderboardConst::Aggregation::SUM && currentScore > 0;
}

bool SocialLeaderboardLayer::AddPushingData() {
  pushingData.Set("expireTime", expireTime * kSecondsOfDay);
  if (IsGuild()) {
    // Somebody who leaves is still in the count: a team of 5 is sent as 4, and a team of 1 gives
    // 0, which stops the push.
    const int members = Data::GuildMemberCount() - (IsLeaveGuild ? 1 : 0);
    pushingData.Set("countMember", members);
    pushingData.Set("isGuild", true);
    pushingData.Set("badgeId", Data::GuildBadgeId());
    pushingData.Set("displayName", Data::GuildName());
    return members >= 1;
  }
  const bool isAlone = !Data::HasGuild() || IsLeaveGuild;
  if (const auto teams = SocialGuildManager::I(); !isAlone && teams && !teams->GuildInfo) {   // else the player's row would lose its team
    teams->LoadAndPushScores();
    return false;
  }
  const ValueMap profile = Data::UserProfileLeaderboardData(), more = profile ? profile : ValueMap();
  // Without a team the key is still set, to an empty Value, which replaces a team that the profile
  // data may hold.
  more.Set("guildID", isAlone ? Value() : Value(Data::GuildId()));
  if (isAlone || !Data::GuildName().empty()) {
    more.Set("guildName", isAlone ? Value() : Value(Data::GuildName()));
    more.Set("guildBadgeID", Data::GuildBadgeId());
  }
  more.Set("displayName", Data::UserName());
  pushingData.Set("moreInfo", more);
  return true;
}

// When nothing is sent, the callback hears false before this returns; otherwise it hears the
// result once the cloud has replied. The manager's PushScoreBeforeLeaveGuild counts these answers.
void SocialLeaderboardLayer::PushScore(bool forcePush, const Action<bool>& callback) {
  const auto answer = [callback](bool success) {
    if (callback) callback(success);
  };
  if (isPushingScoreToLeaderboard) return answer(false);
  const auto boards = *LeaderboardManager::instance;
  const int score = ScoreToPush();
  // AddPushingData comes last because it writes into pushingData and may start loading the team,
  // which only makes sense once the other checks have passed.
  if (!boards || !*UserManager::CurrentUser || Data::NeedToSetProfile() || !IsUnlocked() || !CanPush(score, forcePush) || !AddPushingData()) {
    IsLeaveGuild = false;   // else the next push, perhaps from another team, would be that of somebody without one
    return answer(false);
  }
  // Points come again under the same id until the cloud has confirmed them: it counts them once.
  const std::string keyOfId = "PushId_" + leaderboardID;
  if (Aggregation == LeaderboardConst::Aggregation::SUM) {
    // Made only when none is stored: after a failure the retry finds the old id, after a success
    // the next points get a new one of 16 hex digits.
    if (!Store::Has(keyOfId)) Store::SetText(keyOfId, ToHex(RandomBytes(8)));
    pushingData.Set("pushId", Store::GetText(keyOfId));
  }
  isPushingScoreToLeaderboard = true;
  boards->PushToLeaderboard(leaderboardID, score, pushingData, "", Action<bool>([=, this](bool success) {
                                                                     // Both are reset whatever the result, and before the
                                                                     // caller's callback runs, so that a push started
                                                                     // from there isn't refused.
                                                                     isPushingScoreToLeaderboard = IsLeaveGuild = false;
                                                                     SocialServices::Logger::Log(Format("push: {0} - {1}", leaderboardID, success));
                                                                     if (success) {
                                                                       if (const auto manager = *LeaderboardManager::instance)
                                                                         manager->Caching->Clear();
                                                                       ClearCache();
                                                                       // The score that was sent is remembered, as the
                                                                       // game's own may have risen while the cloud was
                                                                       // answering.
                                                                       AfterPushSuccess(score);
                                                                       Store::Delete(keyOfId);
                                                                     }
                                                                     answer(success);
                                                                   }).With(this));
}

// ---------------------------------------------------------------- showing

void SocialLeaderboardLayer::OnStart() {
  if (IsShowLB) return;   // somebody opened it in its first frame
  panel->SetActive(false);
  SetLoadingLayer(false);
}

// The network comes and goes while it is looked at.
void SocialLeaderboardLayer::OnUpdate() {
  // wasOnline starts as true, so a start without a network is seen as a change in the first frame.
  const bool isOnline = Device::IsConnected();
  if (std::exchange(wasOnline, isOnline) == isOnline) return;
  if (const auto tabs = TagLBController::I()) tabs->CheckDeactive();
  RefreshLeaderboardLayer();
}

void SocialLeaderboardLayer::InitScrollview() {
  if (std::exchange(IsInitScrollview, true)) return;
  // The order gives the item numbers used later: 0 is a row, 1 the gap below the top rows.
  infiniteScroll->Init({itemLeaderBoard, itemTopSpacing});
}

void SocialLeaderboardLayer::OnShow(bool pushScore) {
  // Has to come before the refresh, which returns at once for a hidden board.
  IsShowLB = true;
  hasPoppedUp = false;
  panel->SetActive(true);
  ScrollView->SetActive(true);
  InitScrollview();
  RefreshLeaderboardLayer();
  if (pushScore)
    PushScore(false, Action<bool>([this](bool success) {
                       if (success) RefreshLeaderboardLayer();
                     }).With(this));
}

void SocialLeaderboardLayer::OnHide(bool hideAll) {
  // The manager hides the other boards at each opening, so one that is hidden already has nothing
  // to do here.
  if (!std::exchange(IsShowLB, false)) return;
  if (hideAll) {
    panel->SetActive(false);
  } else {
    for (const auto& button : buttonFilterLeaderboards) button->SetInteractable(true);
    for (const auto& layer : {ScrollView, NoInternetLayer, LockedLayer, LoadingLayer}) Show(layer, false);
  }
  DeactiveListItem();
}

void SocialLeaderboardLayer::RefreshLeaderboardLayer() {
  if (!IsShowLB) return;
  // One of the three layers shows at a time, and the lock wins: a locked board without a network
  // shows as locked.
  const bool isLocked = !IsUnlocked(), isOffline = !isLocked && !Device::IsConnected();
  Show(LockedLayer, isLocked);
  Show(NoInternetLayer, isOffline);
  Show(MainLayerLeaderBoard, !isLocked && !isOffline);
  if (isLocked)
    LockedLayer_Text->SetText(ReplaceAll(LockedLayer_Text->GetText(), "@level", ToText(SSLeaderboardSetting::I()->LevelToShowLeaderboard)));
  if (isLocked || isOffline) return SetLoadingLayer(false);
  if (IsCaching()) {
    OnClickLbButton(lastFilter);
    return SetLoadingLayer(false);
  }
  SetLoadingLayer(true);
  if (!IsSignedIn()) return;
  const auto popups = *SocialPopUpManager::Instance;
  // Ranks aren't asked for while the profile is missing and its popup exists. Without that popup
  // the board goes on to load.
  if (Data::NeedToSetProfile() && popups && popups->HasPopup(SocialPopUpType::SetUpProfile))
    return popups->ShowPopUp(SocialPopUpType::SetUpProfile, nullptr, nullptr, Action<>([this] { OnHide(true); }).With(this));
  OnClickLbButton(lastFilter);
}

void SocialLeaderboardLayer::SetLoadingLayer(bool active) {
  Show(LoadingLayer, active);
  // OnGetFailed reads this and retries only while the loading layer is up.
  IsShowLoading = active;
  if (!LoadingLayer_Text) return;
  LoadingLayer_Text->SetText(IsSignedIn()                ? isPushingScoreToLeaderboard ? "Pushing score to leaderboard" : "Loading..."
                             : LoginManager::IsLoggingIn ? "Signing in..."
                                                         : "Waiting for login...");
}

void SocialLeaderboardLayer::OnLoggedIn(bool success) {
  if (!success) return;
  if (const auto boards = *LeaderboardManager::instance) boards->Caching->Clear();
  ClearCache();
  RefreshLeaderboardLayer();
  UpdateCountryText();
}
void SocialLeaderboardLayer::OnUpdatedProfile(bool success) {
  if (!success) return;
  if (!IsGuild())
    PushScore(true, Action<bool>([this](bool pushed) {
                      if (pushed) RefreshLeaderboardLayer();
                    }).With(this));
  UpdateCountryText();
}
void SocialLeaderboardLayer::UpdateCountryText() {
  for (const auto& button : buttonFilterLeaderboards) button->UpdateText();
}
void SocialLeaderboardLayer::AfterLeaveGuild() {
  ClearCache();
  RefreshLeaderboardLayer();
}
void SocialLeaderboardLayer::ClearCache() {
  // The time of the last request survives, so clearing the lists doesn't lift the one-second limit
  // in GetRanksData.
  for (View& view : lists) view = View{.asked = view.asked};
}
void SocialLeaderboardLayer::OnGetLifeCycle(const Action<bool, std::string>& callback) {
  if (callback) callback(false, "");
}

// ---------------------------------------------------------------- ranks

bool SocialLeaderboardLayer::IsCaching() {
  if (!IsGuild() || Data::HasGuild()) return !TopList().Empty() && !AroundList().Empty();
  // Without a team, rows around a former one must not stay. No others will come, so the top list
  // alone is enough.
  AroundList() = LeaderboardEntries();
  return !TopList().Empty();
}

void SocialLeaderboardLayer::OnClickLbButton(bool isFilter) {
  // A hidden board opens through the manager, so that the others get hidden. OnShow then leads
  // back here with IsShowLB set and the half kept in lastFilter.
  if (const auto manager = *SocialLeaderboardManager::Instance; !IsShowLB && manager) {
    lastFilter = isFilter;
    return manager->ShowLeaderboard(leaderboardID, true, true);
  }
  for (const auto& button : buttonFilterLeaderboards) button->UpdateUI(isFilter);
  lastFilter = isFilter;
  IsCaching() ? RefreshItem() : SetLoadingLayer(true);
  GetRanksData(isFilter);
}

bool SocialLeaderboardLayer::CanGetGuildAroundRank(bool isFilter) const {
  if (!Data::HasGuild()) return false;
  // The country's top list is asked for the player's country, so a team from another country has
  // no place in it to look around.
  return !isFilter || (!Data::GuildCountry().empty() && Data::GuildCountry() == Data::UserCountry());
}

void SocialLeaderboardLayer::GetRanksData(bool isFilter) {
  const auto boards = *LeaderboardManager::instance;
  if (!boards) return;
  // The same question is refused within a second: a score that was just pushed waits for that long.
  if (Time::Real() - lists[isFilter].asked < 1) return OnGetFailed(isFilter);
  lists[isFilter].asked = Time::Real();
  if (!IsGuild()) {
    boards->GetAroundRanks(leaderboardID, LimitAroundRank, "", isFilter);
  } else if (CanGetGuildAroundRank(isFilter)) {
    boards->GetAroundRanks(leaderboardID, LimitAroundRank, Data::GuildId(), isFilter);
  } else {
    // No around request goes out here. That part is marked as answered, and the top answer alone
    // completes the view.
    for (View& view : lists) view.around = LeaderboardEntries();
    lists[isFilter].hasAround = true;
    OnGetRankData(isFilter);
  }
  const std::string country = isFilter ? Data::UserCountry() : "";
  boards->GetTopRanks(leaderboardID, country.empty() ? "all" : country);
}

void SocialLeaderboardLayer::OnGetTopRanks(bool isFilter, const Value& result) {
  lists[isFilter].top = EntriesIn(result);
  lists[isFilter].hasTop = true;
  OnGetRankData(isFilter);
}
void SocialLeaderboardLayer::OnGetAroundRanks(bool isFilter, const Value& result) {
  lists[isFilter].around = EntriesIn(result["aroundPlayers"]);
  lists[isFilter].hasAround = true;
  OnGetRankData(isFilter);
}
void SocialLeaderboardLayer::OnGetRankData(bool isFilter) {
  View& view = lists[isFilter];
  // The two answers may come in either order: the first only leaves its mark, the second gets past
  // this line.
  if (!view.hasTop || !view.hasAround) return;
  view.hasTop = view.hasAround = false;
  wait = 1;
  if (IsShowLB && isFilter == lastFilter) RefreshItem();
}

void SocialLeaderboardLayer::OnGetFailed(bool isFilter) {
  // isWaiting is taken by the last condition, so it is set only when a retry is really planned,
  // and one timer runs at a time.
  if (!IsShowLB || !IsShowLoading || isFilter != lastFilter || std::exchange(isWaiting, true)) return;
  // The delays are 1.1, 2.1, 4.1, 8.1 and 16.1 seconds, then 30.1 each time, until a complete
  // answer sets wait back to 1.
  Later(wait + 0.1f, [this] {   // the same request is refused within a second
    isWaiting = false;
    wait = std::min(wait * 2, 30.0f);
    if (IsShowLB && IsShowLoading && IsSignedIn() && Device::IsConnected()) GetRanksData(lastFilter);
  });
}

// ---------------------------------------------------------------- rows

void SocialLeaderboardLayer::DeactiveListItem() {
  if (IsInitScrollview) infiniteScroll->DeactiveAllItem();
}

void SocialLeaderboardLayer::AddInfiniteItem(const Value& data, int item, bool isMe) {
  infiniteScroll->AddItemData(data, item);
  if (isMe) infiniteScroll->SetAnchoredItemData(data, 0);
}

void SocialLeaderboardLayer::MarkWhoIsMe() { myId = IsGuild() ? Data::GuildId() : LoginManager::UserId(); }

void SocialLeaderboardLayer::Draw(const ValueMap& entry, int rank) {
  // With an empty myId nobody is marked; an entry without a uid would otherwise pass for the
  // player.
  const bool isMe = !myId.empty() && entry.Get("uid").Text() == myId;
  entry.Set("rank", rank);
  entry.Set("isme", isMe);
  AddInfiniteItem(entry, 0, isMe);
}

void SocialLeaderboardLayer::DrawTop(const LeaderboardEntries& entries) {
  for (int i = 0; i < entries.Count(); i++) Draw(entries[i], i);
}

void SocialLeaderboardLayer::RefreshItem() {
  DeactiveListItem();
  // Draw compares each entry with myId, so this has to precede the rows.
  MarkWhoIsMe();
  SetLoadingLayer(false);
  const auto [top, around] = DemoExtension::MergeRanks(TopList(), AroundList());
  DrawTop(top);
  if (!std::exchange(hasPoppedUp, true)) infiniteScroll->PopUpViews();
  if (around.Empty() || DemoExtension::IsContain(top, myId)) return;
  if (!top.Empty()) AddInfiniteItem(top.Count(), 1, false);
  // currentRank counts from 0 like the index in DrawTop, so "41" is the 42nd place. Text that
  // isn't a number falls back to the position in this list.
  for (int i = 0; i < around.Count(); i++) Draw(around[i], ParseInt(around[i].Get("currentRank").Text()).value_or(i));
}
