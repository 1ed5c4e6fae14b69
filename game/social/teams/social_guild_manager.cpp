/*
 * Carries the player's own team between the cloud and the screens. Requests go out through
 * GuildManager, and the answers come back as GuildListener events whose handlers update the state
 * here, then the layer, the chat and the boards. Two sources tell about membership: the player's
 * document says which team he is in, while GuildInfo holds that team as last loaded. They can
 * differ for a while, so after creating or joining, WaitForGuild reads the document until it names
 * a team, and LoadAndPushScores then leads to OnLoadGuildInfo. There the price still owed, the
 * boards and the player's own entry are settled.
 */
#include "game/social/teams/social_guild_manager.h"

#include "engine/scene/follow.h"
#include "engine/time/time.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/ss_guild_setting.h"
#include "game/social/teams/team_chat.h"
#include "game/social/teams/teams_view.h"

DESCRIBE(SocialGuildManager, FIELDS(GuildLayer))

using Key = Advance::Constant::TrackingKey;
using Data = SocialAccountData;
using SocialServices::Logger;

namespace {

constexpr const char* kFailed = "Error!Please Try Again!";

// May be unset, so each caller here tests it before use.
Ref<ISocialServicesConstant> Game() { return *ISocialServicesData::Delegate; }

}   // namespace

void SocialGuildManager::OnEnable() {
  // An event comes for whoever made the call. The team popup follows some of the same ones, so one
  // answer can run a handler here and another there, and neither may count on being first.
  Follow(SocialListener::OnUpdatedProfile, this, &SocialGuildManager::OnUpdatedProfile);
  Follow(SocialListener::OnLoggedIn, this, &SocialGuildManager::OnLoggedIn);
  Follow(SocialListener::OnLoggedOut, this, &SocialGuildManager::OnLoggedOut);
  Follow(GuildListener::OnCreate, this, &SocialGuildManager::OnCreateGuild);
  Follow(GuildListener::OnLoadList, this, &SocialGuildManager::OnLoadGuildList);
  Follow(GuildListener::OnSendApplication, this, &SocialGuildManager::OnSendGuildApplication);
  Follow(GuildListener::OnUpdateMemberInfo, this, &SocialGuildManager::OnUpdateGuildMemberInfo);
  Follow(GuildListener::OnUpdateInfo, this, &SocialGuildManager::OnUpdateGuildInfo);
  Follow(GuildListener::OnKickMember, this, &SocialGuildManager::OnKickGuildMember);
  Follow(GuildListener::OnLeave, this, &SocialGuildManager::OnLeaveGuild);
}

// ---------------------------------------------------------------- helpers

void SocialGuildManager::ClearAnswers() {
  // Called once the team or its members have changed, so that an answer kept from before doesn't
  // stand in for the new state.
  if (const auto& teams = *GuildManager::instance) teams->Caching->Clear();
}
void SocialGuildManager::Track(const char* event) {
  if (const auto game = Game()) game->TrackEvent(event, nullptr);
}
void SocialGuildManager::ShowNotice(const std::string& text) {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowPopUp(SocialPopUpType::Notice, text);
}
// A call has failed, or only its answer got lost: the player's document says whether his team has changed.
void SocialGuildManager::LookAgain(int price) {
  GuildLayer->HideLoading();
  ShowNotice(kFailed);
  // The callback runs only if the reloaded document names another team than before, or none. If
  // nothing has changed, the notice above is all that the player gets.
  FollowGuild(Action<>([=, this] {
    // Set only now, since FollowGuild has called ForgetGuild just before, which puts it back to 0.
    // OnLoadGuildInfo collects it.
    unpaid = price;
    if (!Data::HasGuild()) return ShowTeams();
    if (const auto popups = *SocialPopUpManager::Instance) popups->HideAllPopUp();   // it hasn't failed
  }));
}
// Shows the team that he is in by now, if it is another one or none.
void SocialGuildManager::FollowGuild(const Action<>& onChange) {
  const std::string before = Data::GuildId();
  // Each look takes a number. If two calls fail in a row, they hold 1 and 2; when the first answer
  // arrives, looks is already 2, so it is dropped and the second one decides.
  ReloadUser([=, this, turn = ++looks] {
    if (turn != looks || Data::GuildId() == before) return;   // a newer look follows a newer try
    ForgetGuild();
    // Only a layer that is open is shown anew, else a reload in the background would bring up the
    // team screen by itself.
    if (GuildLayer->IsShow) GuildLayer->Show();
    if (onChange) onChange();
  });
}
void SocialGuildManager::ForgetGuild() {
  ClearAnswers();
  ITeamChat::Tell([](ITeamChat& chat) {
    chat.Disconnected();
    chat.ClearAll();
  });
  // With none here, the next OnLoadGuildInfo counts as a first load and sets up the chat again.
  GuildInfo = nullptr;
  userHelp = 0;
  unpaid = 0;
}
void SocialGuildManager::ShowTeams() {
  // Comes before the notice, which is a popup too and would be hidden with the others.
  if (const auto popups = *SocialPopUpManager::Instance) popups->HideAllPopUp();
  SocialAdvanceListener::Guild::OnOpen->Raise();
  ShowNotice("You have no team now. Find a new one here!");
}
// The player is in a team now, but the network may go before his document has told which: asks until it does.
void SocialGuildManager::WaitForGuild(const Action<>& then) {
  // The wait can outlast the account: if another player has signed in meanwhile, it ends without
  // calling then.
  const std::string uid = UserID();
  ReloadUser([=, this] {
    if (uid != UserID()) return;
    if (Data::HasGuild()) return then();
    // Asks again after two seconds, as often as needed.
    Later(2, Action<>([=, this] { WaitForGuild(then); }));
  });
}
void SocialGuildManager::ReloadUser(const Action<>& callback) {
  // Both flags of the load are dropped, so the callback runs after a failed one too. Callers must
  // judge by the account data, as FollowGuild and WaitForGuild do.
  UserManager::LoadUser(Action<bool, bool>([callback](bool, bool) { callback(); }).With(this));
}

std::string SocialGuildManager::UserID() { return Data::UserID(); }
float SocialGuildManager::SumScores(bool includeMe) const {
  float sum = 0;
  const std::string me = UserID();
  // The player's own entry is skipped, as it may lag behind the game. With teammates at 10 and 20,
  // himself listed at 5 and really at 7, the sum is 37 with him and 30 without.
  if (GuildInfo)
    for (const MemberInfoAdvance& member : GuildInfo->members)
      if (member.uid != me) sum += static_cast<float>(member.level);
  const auto game = Game();
  return includeMe && game ? sum + static_cast<float>(game->UserLevel()) : sum;
}
bool SocialGuildManager::IsAdmin() const {
  // False until the team is loaded, even for its leader.
  const MemberInfoAdvance* leader = Data::HasGuild() && GuildInfo ? GuildInfo->Leader() : nullptr;
  return leader && leader->uid == UserID();
}
ValueMap SocialGuildManager::GetMemberMoreInfo(const std::string& uid) const {
  const MemberInfoAdvance* member = GuildInfo ? GuildInfo->Find(uid) : nullptr;
  // An unknown member gives a null map, which tests as false, unlike an empty one.
  return member ? member->moreInfo : ValueMap(nullptr);
}

// ---------------------------------------------------------------- screens

void SocialGuildManager::ShowGuild() {
  const auto manager = I();
  if (!manager || !manager->GuildLayer) return;
  manager->GuildLayer->Show();
  Track(Key::SOCIAL_GUILD_VIEW);
}
void SocialGuildManager::HideGuild() { GuildLayer->Hide(); }
void SocialGuildManager::SetDefaultViewChat() {
  ShowGuild();
  GuildLayer->SetDefaultTab();
}

// ---------------------------------------------------------------- the own team

void SocialGuildManager::LoadGuildInfo(TypeGuildInfo type) {
  const auto& teams = *GuildManager::instance;
  // Only a second load of the same kind is dropped. While ViewChat is under way, PopupInfo still
  // goes out and takes its place in this field; whichever answer comes first empties it.
  if (loading == type || !teams) return;
  loading = type;
  // The empty id asks for the player's own team.
  teams->LoadInfo("", Action<bool, Document>([this](bool, Document document) { OnLoadGuildInfo(document); }).With(this));
}

void SocialGuildManager::LoadAndPushScores() {
  // Set before the load: if one of this kind is already under way, no new one starts, and the
  // answer to that one pushes the scores.
  isPushScore = true;
  LoadGuildInfo(TypeGuildInfo::ViewChat);
}

void SocialGuildManager::OnLoadGuildInfo(const Document& document) {
  Logger::Log("load guild info");
  // Comes before the check of the document, or one failed load would block all later ones of its
  // kind.
  loading.reset();
  if (!document) return;
  if (!GuildInfo) {
    ClearAnswers();
    // The team must be in place before the layer sets up the chat. A later load skips this branch
    // and leaves the chat's connection as it is.
    GuildInfo = GuildInfoAdvance::Of(document);
    GuildLayer->SetupChat();
  }
  GuildInfo = GuildInfoAdvance::Of(document);
  GuildInfo->SortData();
  GuildLayer->UpdateGuildInfo(GuildInfo);
  ITeamChat::Tell([&](ITeamChat& chat) { chat.UpdateUI(GuildInfo); });
  // Emptied at once, so it is charged no more than once. If creating for 100 seemed to fail but
  // the player now leads a new team, 100 coins go here; if he is a mere member, the price is
  // dropped.
  const int price = std::exchange(unpaid, 0);
  if (const auto game = Game(); game && price > 0 && IsAdmin()) game->SetUserGold(game->UserGold() - price);
  // The flag is taken down as it is read, so one change of the team pushes the scores once, not
  // with each load.
  if (std::exchange(isPushScore, false)) SocialLeaderboardManager::PushAllLeaderboard(true);
  SetUserHelp();
  CheckAndUpdateLevelGuild();
  if (!GuildInfo->Find(UserID())) FollowGuild();   // he was sent away
}

void SocialGuildManager::GetGuildInfo(const Action<bool, Shared<GuildInfoAdvance>>& callback) {
  // A team already loaded is answered at once, before this call returns.
  if (GuildInfo) return callback(true, GuildInfo);
  const auto& teams = *GuildManager::instance;
  if (!teams) return callback(false, nullptr);
  teams->LoadInfo("", Action<bool, Document>([=, this](bool isFaulted, Document document) {
                        // Another load may have brought the team while this one was under way.
                        // Then even a failed answer counts as success, and the team already here
                        // is kept.
                        if (!GuildInfo && isFaulted) return callback(false, nullptr);
                        if (!GuildInfo) {
                          GuildInfo = GuildInfoAdvance::Of(document);
                          GuildInfo->SortData();
                        }
                        callback(true, GuildInfo);
                      }).With(this));
}

void SocialGuildManager::GetGuildInfo(const std::string& guildId) {
  const auto& teams = *GuildManager::instance;
  if (!teams) return;
  teams->LoadInfo(guildId, Action<bool, Document>([this](bool, Document document) {
                             if (!document) return ShowNotice("The team does not exist!");
                             const auto popups = *SocialPopUpManager::Instance;
                             if (popups) popups->ShowPopUp(SocialPopUpType::GuildInfor, GuildInfoAdvance::Of(document));
                             // Another team is only looked at. It must not replace GuildInfo,
                             // which IsAdmin, SumScores and the chat take for the player's own.
                             if (document.id != Data::GuildId()) return;
                             GuildInfo = GuildInfoAdvance::Of(document);
                             CheckAndUpdateLevelGuild();
                           }).With(this));
}

// ---------------------------------------------------------------- creating and joining

void SocialGuildManager::CreateGuild(const GuildInfoAdvance& info) {
  // Stays up until OnCreateGuild has seen the new team in the player's document, or LookAgain
  // takes it down.
  GuildLayer->ShowLoading("Loading...");
  if (const auto& teams = *GuildManager::instance)
    teams->Create({{"name", info.name},
                   {"description", info.description},
                   {"badgeId", info.badgeId},
                   {"levelRequire", info.levelRequire},
                   {"isPublic", info.isPublic},
                   {"country", info.country}});
}

void SocialGuildManager::OnCreateGuild(bool isFaulted, std::string, Value) {
  const int price = SSGuildSetting::I()->PriceCreateGuild;
  // The team may exist although the call failed, so the price goes along and is charged later if
  // he turns out to lead it.
  if (isFaulted) return LookAgain(price);
  Track(Key::SOCIAL_GUILD_CREATE);
  if (const auto game = Game()) game->SetUserGold(game->UserGold() - price);
  ClearAnswers();
  // Remembered because a GuildInfo that is still here makes OnLoadGuildInfo skip its first-load
  // branch. The chat must then be cut from the old team now and connected by hand once the new one
  // is known.
  const bool hadTeam = static_cast<bool>(GuildInfo);
  if (hadTeam) ITeamChat::Tell([](ITeamChat& chat) { chat.Disconnected(); });
  WaitForGuild([=, this] {
    GuildLayer->HideLoading();
    // Has to wait for the document: UpdateMemberInfo sends nothing while the account shows no
    // team.
    UpdateInitMember();
    GuildLayer->OpenTeamViewPanel(false);
    if (hadTeam) ITeamChat::Tell([](ITeamChat& chat) { chat.Connected(); });
    LoadAndPushScores();
  });
}

void SocialGuildManager::ApplyToGuild(const std::string& guildId) {
  GuildLayer->ShowLoading("Loading...");
  if (const auto& teams = *GuildManager::instance) teams->SendApplication(guildId);
}

void SocialGuildManager::OnSendGuildApplication(bool, std::string, Value result) {
  if (result) Track(Key::SOCIAL_GUILD_JOIN);
  // The answer's own word counts, so a refusal that isn't a fault also ends in LookAgain. No price
  // goes along, as joining is free.
  if (!result["success"].Get<bool>()) return LookAgain();
  WaitForGuild([this] {
    GuildLayer->HideLoading();
    ClearAnswers();
    UpdateInitMember();
    if (GuildInfo) ITeamChat::Tell([](ITeamChat& chat) { chat.Connected(); });
    GuildLayer->OpenTeamViewPanel(true);
    LoadAndPushScores();
  });
}

// ---------------------------------------------------------------- leaving, kicking, editing

void SocialGuildManager::LeaveGuild() {
  const auto leave = [] {
    if (const auto& teams = *GuildManager::instance) teams->Leave();
  };
  const auto boards = *SocialLeaderboardManager::Instance;
  // With teammates left behind, the boards are told first and leave once they are done. A player
  // who is alone, or whose team isn't loaded, only has the boards' cache cleared and leaves
  // directly.
  if (GuildInfo && GuildInfo->members.Count() > 1 && boards) return boards->PushScoreBeforeLeaveGuild(Action<>(leave));
  if (boards) boards->ClearCache();
  leave();
}

void SocialGuildManager::OnLeaveGuild(bool isFaulted, std::string, Value) {
  Logger::Log("Leave Guild:" + ToText(!isFaulted));
  if (isFaulted) return LookAgain();
  Track(Key::SOCIAL_GUILD_LEAVE);
  // The farewell needs the chat, which ForgetGuild disconnects and clears next.
  ITeamChat::Tell([](ITeamChat& chat) { chat.SendNotification(false); });
  ForgetGuild();
  if (Data::HasGuild()) UserManager::CurrentUser->Remove("guild");   // the network may be gone before he can be read again
  GuildLayer->HideLoading();
  GuildLayer->OpenNoTeamViewPanel();
}

void SocialGuildManager::KickMember(const std::string& memberId) {
  if (const auto& teams = *GuildManager::instance) teams->KickMember(memberId, false);
}
void SocialGuildManager::OnKickGuildMember(bool isFaulted, std::string, Value result) {
  if (!isFaulted) {
    isPushScore = true;
    Track(Key::SOCIAL_GUILD_KICK);
    const std::string member = result["memberId"].Text();
    const auto mails = *SocialMailManager::Instance;
    if (SSGuildSetting::I()->SendMailAfterKick && !member.empty() && mails) mails->SendMailKickMember(member, GuildInfo ? GuildInfo->name : "");
  }
  ClearAnswers();
  GuildLayer->HideLoading();
  // Sent directly, after a failed kick too. LoadGuildInfo could drop it in favour of a load begun
  // before the kick, and the list would still show the member.
  if (const auto& teams = *GuildManager::instance)
    teams->LoadInfo("", Action<bool, Document>([this](bool, Document document) { OnLoadGuildInfo(document); }).With(this));
}

void SocialGuildManager::OnUpdateGuildInfo(bool isFaulted, std::string, Value) {
  if (isFaulted) return ShowNotice(kFailed);
  Track(Key::SOCIAL_GUILD_EDIT);
  // The load below carries this to the boards. The price of an edit isn't taken here but in the
  // team popup's handler of the same event.
  isPushScore = true;
  ClearAnswers();
  LoadGuildInfo(TypeGuildInfo::PopupInfo);
}

// ---------------------------------------------------------------- the player's entry

void SocialGuildManager::UpdateMemberInfo(const ValueMap& map) {
  const auto game = Game();
  const auto& teams = *GuildManager::instance;
  if (Data::UserName().empty() || !Data::HasGuild() || !game || !teams) return;
  const ValueMap entry = map ? map : ValueMap();
  // These three are set on every entry, over whatever the caller gave; callers add only the help
  // count and its time.
  entry.Set("name", Data::UserName());
  entry.Set("level", game->UserLevel());
  entry.Set("moreInfo", Data::UserProfileGuildMemberData());
  // Unlocked pictures change the profile several times at once, and the cloud refuses to hear the same twice within a second.
  std::string text = Json::Write(entry);
  // The same text sent at 10.0 and again at 10.4 goes out once; at 11.2 it goes out again. A
  // different text passes at once, and a dropped repeat doesn't lengthen the second.
  if (text == lastEntry && Time::Real() - lastEntryAt < 1) return;
  lastEntry = std::move(text);
  lastEntryAt = Time::Real();
  teams->UpdateMemberInfo(entry);
}
// The count of helps starts from zero in a new team.
void SocialGuildManager::UpdateGuildMemberInfo() { UpdateMemberInfo({{"help", 0}}); }
void SocialGuildManager::UpdateInitMember() {
  UpdateGuildMemberInfo();
  const auto game = Game();
  meInfoAdvanceCaching = {.name = Data::UserName(), .level = game ? game->UserLevel() : 1};
}
void SocialGuildManager::CheckAndUpdateLevelGuild() {
  const auto game = Game();
  const MemberInfoAdvance* me = Data::HasGuild() && GuildInfo ? GuildInfo->Find(UserID()) : nullptr;
  // The answer to this update can load the team again, which leads back here. The circle ends once
  // the team lists the level that the game has.
  if (!me || !game || me->level != game->UserLevel()) UpdateMemberInfo(nullptr);
}
// A profile often changes several times in a row, and the same call twice within a second is refused.
void SocialGuildManager::OnUpdatedProfile(bool success) {
  // The flag is tested last, so it goes up only when a send is really planned. Changes at 0, 0.3
  // and 0.8 seconds give one update at 1, with the profile as it is by then.
  if (!success || !Data::HasGuild() || std::exchange(isProfileNew, true)) return;
  Later(1, Action<>([this] {
          isProfileNew = false;
          // Asked again, as he may have left during that second.
          if (Data::HasGuild()) UpdateMemberInfo(nullptr);
        }));
}
void SocialGuildManager::OnUpdateGuildMemberInfo(bool isFaulted, std::string, Value) {
  if (isFaulted) return;
  ClearAnswers();
  if (GuildLayer && GuildLayer->IsShow) LoadGuildInfo(TypeGuildInfo::PopupInfo);
}

void SocialGuildManager::SetUserHelp() {
  const MemberInfoAdvance* me = GuildInfo->Find(UserID());
  // The flag goes up only when his entry is found, so a load without it leaves the next one to
  // try. Later loads don't overwrite the local count, which may be ahead of the team's.
  if (me && !std::exchange(isSetUSerHelp, true)) userHelp = static_cast<float>(me->help);
}

// Several helps at once are sent one after the other.
void SocialGuildManager::AddHelp() {
  // Starting from 1, two helps at once wait 1 and 3 seconds while waitTime goes to 3 and then 5.
  // Each one carried out takes 1.2 off again.
  const float delay = waitTime = std::max(waitTime, 0.0f);
  Later(delay, Action<>([this] { OnAddHelp(); }));
  waitTime += 2;
}
void SocialGuildManager::OnAddHelp() {
  // Lowered before the check below, so a help dropped for lack of a team also frees its share of
  // the wait.
  waitTime -= 1.2f;
  if (!Data::HasGuild() || !GuildInfo) return;
  const MemberInfoAdvance* me = GuildInfo->Find(UserID());
  const DateTime now = SocialServices::TimeServer::CurrentTime();
  // Without an entry the time is 0, a date in 1970 and so not this week. That also keeps the next
  // line from reading a missing entry.
  const bool isThisWeek = Utils::AreDatesInSameWeek(DateTime::FromUnix(me ? me->helpAt : 0).ToLocal(), now);
  // The larger count wins because the team may not have heard of the latest help: 3 there and 4
  // here make 5. The first help of a new week makes 1.
  userHelp = isThisWeek ? std::max(static_cast<float>(me->help), userHelp) + 1 : 1;
  UpdateMemberInfo({{"help", userHelp}, {"helpAt", Utils::ConvertDateTimeToLong(now)}});
  SocialAdvanceListener::Guild::OnTriggerHelp->Raise();
}

// ---------------------------------------------------------------- lists, sign-in, chat

void SocialGuildManager::SearchGuild(const std::string& text, const Action<bool, List<Shared<GuildInfoAdvance>>>& callback) {
  const auto& teams = *GuildManager::instance;
  if (!teams) return callback(false, nullptr);
  teams->Search("name", text, 10, [callback](bool isFaulted, std::string, Value result) {
    // A failure gives false and no list, while a search without hits gives true and an empty one.
    if (isFaulted) return callback(false, nullptr);
    List<Shared<GuildInfoAdvance>> found;
    for (const Document& document : result.Get<List<Document>>()) found.Add(GuildInfoAdvance::Of(document));
    callback(true, found);
  });
}

void SocialGuildManager::OnLoadGuildList(bool isFaulted, std::string, Value result) {
  if (isFaulted) return GuildLayer->AskForTeamsAgain();
  GuildLayer->HideLoading();
  const List<Document> page = result.Get<List<Document>>();
  // An empty page means that there are no more teams to fetch.
  if (page.Empty()) return GuildLayer->StopLoadMore();
  List<Shared<GuildInfoAdvance>> teams;
  for (const Document& document : page) teams.Add(GuildInfoAdvance::Of(document));
  GuildLayer->RefreshTeamView(teams, page.Last());
}

void SocialGuildManager::OnLoggedIn(bool success) {
  if (!success) return;
  if (Data::HasGuild()) LoadGuildInfo(TypeGuildInfo::ViewChat);
  // An open layer sets up the chat itself. Otherwise the chat is told directly, and only if there
  // is a team to talk to.
  if (GuildLayer && GuildLayer->IsShow)
    GuildLayer->SetupChat();
  else if (Data::HasGuild())
    ITeamChat::Tell([](ITeamChat& chat) { chat.SetUpChat(); });
}
void SocialGuildManager::OnLoggedOut() {
  ForgetGuild();
  isSetUSerHelp = false;   // the next account has a count of its own
}

void SocialGuildManager::SendTeamOfferMessage(const std::string& key, const Action<bool>& callback) {
  // The chat takes over the callback; without a chat the caller is told false at once instead of
  // being left waiting.
  if (const Ref<ITeamChat> chat = *ITeamChat::Instance) return chat->SendPublicTeamOfferMessage(key, callback);
  if (callback) callback(false);
}
