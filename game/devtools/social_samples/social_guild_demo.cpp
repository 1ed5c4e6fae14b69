/*
 * Lets the player found, find, join, manage and leave a team. The public methods mostly just send
 * a request to the guild manager; the answers come back through the GuildListener events set in
 * OnEnable, which log them and keep or draw what they bring. After creating, leaving or applying,
 * the user's document is loaded again, because CheckToShowUI reads from it which of the two panels
 * to show. The member list is drawn from two sources, _guildInfo for ids and roles and _members
 * for names, so the team has to be loaded before the members can appear.
 */
#include "game/devtools/social_samples/social_guild_demo.h"

#include "engine/ui/controls/input_field.h"
#include "game/devtools/social_samples/sample_rows.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/teams/guild_manager.h"

DESCRIBE(SocialGuildDemo,
         FIELDS(unjoinUi, joinedUi, createNameField, createDescriptionField, updateNameField, updateDescriptionField, guildItem, guildListContent,
                memberItem, memberList, memberListContent, applicationItem, applicationList, applicationListContent)
             OPERATIONS(SearchGuild, Test, CreateGuild, LoadGuildList, GetGuildInfo, LoadGuildInfo, LoadGuildMembers, LoadGuildApplications,
                        ApplyToGuild, UpdateGuildInfo, UpdateRole, UpdateMemberInfo, KickMember, LeaveGuild))

using SocialServices::Logger;

namespace {

constexpr const char* kAdmin = "admin";

// The manager has to exist by the time this is called.
GuildManager& Teams() { return **GuildManager::instance; }
// For calls that change a team, its members or its applications; those that only read use Teams()
// and leave the cache alone.
GuildManager& TeamsToChange() {   // what was loaded before isn't so any more
  Teams().Caching->Clear();
  return Teams();
}
// A null document reads as empty text, so callers needn't test it first.
std::string TextIn(const Document& document, const char* field) { return document ? document.fields.Get(field).Text() : ""; }

}   // namespace

void SocialGuildDemo::OnEnable() {
  const Ref<SocialGuildDemo> self(this);
  // Builds a handler that logs the outcome under its label and then passes all three arguments on
  // to the given step. Both are captured by value, since the handler is called long after OnEnable
  // has returned.
  const auto hear = [](const char* what, auto&& then) {
    return Action<bool, std::string, Value>([what, then](bool failed, std::string error, Value answer) {
      Logger::Log(std::string(what) + ToText(!failed));
      then(failed, error, answer);
    });
  };
  // Runs after a failure too: the user's document, not the answer, decides what is shown.
  const auto check = [self](bool, const std::string&, const Value&) { self->ReloadUser(); };
  // This also silences events that aren't set below, so no handler of another screen, such as a
  // chat window, stays behind.
  GuildListener::RemoveAllListeners();
  GuildListener::OnCreate->Set(hear("OnCreateGuild Success: ", check).With(this));
  GuildListener::OnLeave->Set(hear("OnLeaveGuild Success: ", check).With(this));
  GuildListener::OnLoadList->Set(hear("OnLoadGuildList Success: ", [self](bool failed, const std::string&, const Value& answer) {
                                   if (!failed) self->DrawGuilds(answer.Get<List<Document>>());
                                 }).With(this));
  GuildListener::OnLoadMembers->Set(hear("OnLoadGuildMembers Success: ", [self](bool failed, const std::string&, const Value& answer) {
                                      // After a failure the old members and their rows stay.
                                      if (failed) return;
                                      self->_members = answer.Get<List<Document>>();
                                      self->DrawMembers();
                                    }).With(this));
  GuildListener::OnLoadApplications->Set(hear("OnLoadGuildApplication Success: ", [self](bool failed, const std::string&, const Value& answer) {
                                           if (!failed) self->DrawApplications(answer.Get<List<Document>>());
                                         }).With(this));
  GuildListener::OnSendApplication->Set(hear("OnSendGuildApplication: ", [self](bool, const std::string& error, const Value& answer) {
                                          // What picks the line is whether there is an answer, not
                                          // the failure flag. With one, its "success" field is
                                          // logged; without one, the error.
                                          answer ? Logger::Log("Apply Success: " + answer["success"].Text()) : Logger::Log(error);
                                          self->ReloadUser();   // an open team takes him at once
                                        }).With(this));
  // Shows the right panel at once if the user's document is already there, without waiting for an
  // event.
  CheckToShowUI();
}

// Which team the player is in stands in his document.
void SocialGuildDemo::ReloadUser() {
  // Both results of the load are ignored, as CheckToShowUI tests for itself whether there is a
  // user.
  UserManager::LoadUser(Action<bool, bool>([this](bool, bool) { CheckToShowUI(); }).With(this));
}

void SocialGuildDemo::CheckToShowUI() {
  // OfPlayer also gives "" when there is no user, which would look like having no team. So the
  // panels stay as they are until someone is signed in and his document is loaded.
  if (!SocialServices::FirebaseManager::IsLoggedIn() || !*UserManager::CurrentUser) return;
  const bool isJoined = !SampleRows::OfPlayer("guild").empty();
  Logger::LogFormat("CheckToShowUI {0}", isJoined);
  unjoinUi->SetActive(!isJoined);
  joinedUi->SetActive(isJoined);
  // The team may have changed along with the user's document, and DrawMembers relies on
  // _guildInfo.
  LoadGuildInfo();
}

// ---------------------------------------------------------------- asking

void SocialGuildDemo::Test() {
  // The bound is inclusive: level 100 is found, 99 is not.
  FirestoreManager::I()->QueryData("User", {{FirestoreQueryMethod::GREATER_OR_EQUAL, ValueList{"gameData.level", 100}}},
                                   [](const FirestoreQueryResult& found) {
                                     if (found.Query)
                                       for (const Document& user : found.Query) Logger::Log(TextIn(user, "firebaseUserId"));
                                   });
}

void SocialGuildDemo::CreateGuild() {
  TeamsToChange().Create({{"name", createNameField->GetText()}, {"description", createDescriptionField->GetText()}});
}
// Asks only for teams with at most one member: a count of 1 passes, 2 doesn't.
void SocialGuildDemo::LoadGuildList() { Teams().LoadGuildList(10, {{FirestoreQueryMethod::LESS_OR_EQUAL, ValueList{"privateData.memberCount", 1}}}); }

// Only logs what it finds. _guildInfo stays untouched, so looking at another team doesn't disturb
// the member list.
void SocialGuildDemo::GetGuildInfo(std::string guildId) {
  Teams().LoadInfo(guildId, [](bool failed, const Document& team) {
    Logger::Log("OnGetGuildInfo Success: " + ToText(!failed));
    if (!team) return Logger::Log("OnGetGuildInfo: Guild not found");
    Logger::LogFormat("{0}({1}): {2}", TextIn(team, "name"), team.id, team.fields.Get("members").Get<ValueList>().Count());
  });
}

void SocialGuildDemo::LoadGuildInfo() {
  Teams().LoadInfo("", [self = Ref<SocialGuildDemo>(this)](bool failed, const Document& team) {
    // The tab may be gone when the answer comes, hence the test of self. An answer without a team
    // leaves the earlier _guildInfo in place.
    if (self && team) self->_guildInfo = team;
    Logger::Log("OnLoadGuildInfo Success: " + ToText(!failed));
  });
}

void SocialGuildDemo::LoadGuildMembers() {
  // The members are asked for only once it is confirmed that there is a team. They arrive in the
  // OnLoadMembers handler, which draws them.
  Teams().HasGuild([](bool has) {
    if (has) Teams().LoadMembers(SampleRows::OfPlayer("guild"), -1);
  });
}
void SocialGuildDemo::LoadGuildApplications() { Teams().LoadApplications(); }
void SocialGuildDemo::ApplyToGuild(std::string guildId) {
  Logger::Log("ApplyToGuild: " + guildId);
  TeamsToChange().SendApplication(guildId);
}
void SocialGuildDemo::UpdateGuildInfo() {
  TeamsToChange().UpdateInfo({{"name", updateNameField->GetText()}, {"description", updateDescriptionField->GetText()}, {"avatar", "Avatar 1"}});
}
void SocialGuildDemo::UpdateRole(std::string memberId, std::string role) { TeamsToChange().UpdateMemberRole(memberId, role); }
void SocialGuildDemo::UpdateMemberInfo() {
  TeamsToChange().UpdateMemberInfo({{"name", SampleRows::OfPlayer("displayName")}, {"helped", GameRandom().Range(0, 100)}});
}
void SocialGuildDemo::KickMember(std::string memberId) { TeamsToChange().KickMember(memberId, false); }
void SocialGuildDemo::LeaveGuild() { TeamsToChange().Leave(); }

// ---------------------------------------------------------------- lists

void SocialGuildDemo::DrawGuilds(const List<Document>& guilds) {
  SampleRows::Clear(guildListContent);
  for (const Document& guild : guilds) {
    const Ref<Node> row = SampleRows::Add(guildItem, guildListContent);
    SampleRows::Show(row, "Name", TextIn(guild, "name"));
    SampleRows::Bind(row, "View", {this, &SocialGuildDemo::LoadGuildInfo});
    // The id is copied into the action, because the list that guild refers to may no longer exist
    // when the button is pressed.
    SampleRows::Bind(row, "Apply", [this, id = guild.id] { ApplyToGuild(id); });
  }
}

void SocialGuildDemo::DrawMembers() {
  // Without the team there are no ids or roles to draw, so the rows and the visible panel stay as
  // they are.
  if (!_guildInfo) return;
  const std::string me = LoginManager::UserId();
  const ValueList members = _guildInfo.fields.Get("members").Get<ValueList>();
  const auto isAdmin = [](const Value& member) { return member["role"].Text() == kAdmin; };
  // True only if the player himself stands in the team's list as an admin; FindIndex gives a
  // negative index when nobody fits.
  const bool mayKick = members.FindIndex([&](const Value& member) { return member["uid"].Text() == me && isAdmin(member); }) >= 0;
  SampleRows::Clear(memberListContent);
  for (const Value& member : members) {
    const std::string uid = member["uid"].Text();
    const Ref<Node> row = SampleRows::Add(memberItem, memberListContent);
    // Joins the two sources by user id. The team can list someone whose user document wasn't
    // loaded; he still gets a row, without a name.
    const int known = _members.FindIndex([&](const Document& user) { return TextIn(user, "firebaseUserId") == uid; });
    // An admin named P sees himself as "P (admin) - You". For an ordinary member without a loaded
    // document the text is empty.
    SampleRows::Show(row, "Name",
                     (known < 0 ? "" : TextIn(_members[known], "displayName")) + (isAdmin(member) ? " (admin)" : "") + (uid == me ? " - You" : ""));
    SampleRows::Bind(row, "Update", [this, uid] { UpdateRole(uid, kAdmin); });
    // Only an admin can remove others, and nobody can remove himself this way; for that there is
    // LeaveGuild.
    if (mayKick && uid != me)
      SampleRows::Bind(row, "Kick", [this, uid] { KickMember(uid); });
    else
      SampleRows::Hide(row, "Kick");
  }
  // Members and applications take turns: drawing one list hides the other.
  memberList->SetActive(true);
  applicationList->SetActive(false);
}

void SocialGuildDemo::DrawApplications(const List<Document>& applications) {
  SampleRows::Clear(applicationListContent);
  for (const Document& application : applications) {
    const Ref<Node> row = SampleRows::Add(applicationItem, applicationListContent);
    const std::string uid = TextIn(application, "uid");
    // The application gives only an id, so the name takes a request of its own for each row. The
    // rows are there at once and the names follow in whatever order the answers arrive.
    if (!uid.empty())
      FirestoreManager::I()->GetData("User", uid, [row](const FirestoreQueryResult& user) {
        // The list may have been cleared in the meantime, and the row with it. Without a display
        // name the row keeps the text it had from the pattern.
        if (row && user.DocSnapshot && user.DocSnapshot.fields.Has("displayName"))
          SampleRows::Show(row, "Name", TextIn(user.DocSnapshot, "displayName"));
      });
    // Neither reply takes the row away here; the list is drawn anew the next time the applications
    // are loaded.
    SampleRows::Bind(row, "Accept", [uid] { TeamsToChange().ReplyApplication(uid, true); });
    SampleRows::Bind(row, "Deny", [uid] { TeamsToChange().ReplyApplication(uid, false); });
  }
  memberList->SetActive(false);
  applicationList->SetActive(true);
}
