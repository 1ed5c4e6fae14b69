/*
 * Carries out the team functions that games call by name: founding, joining, inviting, changing,
 * kicking and leaving. Membership is kept twice, as an entry in the team's member list and as
 * "guild" in the player's User document, and Join and Remove are the two places that change both
 * for an existing team. A function first finds out who calls and what he may do, and Refuse ends
 * it with an exception. Member maps are shared with the team document they came from, so several
 * functions change a member in place and then Save the team's list.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/backend/teams/teams.h"
#include "services/functions/functions.h"

namespace {

using Kind = DocumentWrite::Kind;
using Caller = Functions::Caller;

constexpr const char *kTeams = "UserGuild", *kApplications = "GuildApplication", *kInvitations = "GuildInvitation", *kAdmin = "admin",
                     *kMember = "member";
// Measured in bytes, so a letter outside ASCII takes up more than one.
constexpr size_t kLongestText = 500;

[[noreturn]] void Refuse(const char* why) { throw std::runtime_error(why); }

ValueMap Done() { return {{"success", true}}; }

// Empty both for a player without a team and for one without a User document, so callers need a
// single test.
std::string TeamIdOf(const std::string& player) {
  const Document user = DocumentTable::Get("User", player);
  return user ? user.fields.Get("guild").Text() : "";
}
// This is the team's own list and not a copy: what is changed in its maps shows in the team.
// Whoever adds to it without wanting that copies it first, as Join does.
ValueList MembersOf(const Document& team) {
  const auto members = team ? team.fields.Get("members").Get<ValueList>(nullptr) : nullptr;
  return members ? members : ValueList();
}
// Null when the player isn't in the team. Otherwise the entry itself, so setting a field in it
// changes the list that MembersOf returns.
ValueMap Member(const Document& team, const std::string& player) {
  const int at = Teams::MemberAt(team, player);
  return at < 0 ? ValueMap(nullptr) : MembersOf(team)[at].Get<ValueMap>();
}
bool IsAdmin(const Document& team, const std::string& player) {
  const ValueMap member = Member(team, player);
  return member && member.Get("role").Text() == kAdmin;
}

// The caller's own team.
Document TeamOf(const Caller& caller, bool asAdmin) {
  // The player's document only says where to look; the team's own list must name him as well. No
  // team, no entry and no leadership all give the same refusal.
  const std::string id = TeamIdOf(caller.User());
  const Document team = DocumentTable::Get(kTeams, id);
  if (!team || !Member(team, caller.User()) || (asAdmin && !IsAdmin(team, caller.User()))) Refuse("PERMISSION_DENIED");
  return team;
}

// As his account describes him. His game says more, but who was accepted or invited may be away for days.
ValueMap NewMember(const std::string& player, const char* role) {
  // The stored level counts from 0, so 4 becomes 5 here, and an account without a level gets 0.
  // Looks that are missing are left out instead of stored empty.
  const Document user = DocumentTable::Get("User", player);
  const Value name = user ? user.fields.Get("displayName") : Value(), level = user ? user.fields.Get("gameData")["level"] : Value();
  const ValueMap looks;
  for (const char* part : {"avatar", "frame", "unlockedAvatars", "unlockedFrames"})
    if (const Value look = user ? user.fields.Get("profile")[part] : Value()) looks.Set(part, look);
  return {{"uid", player},
          {"role", role},
          {"joinedAt", Services::Now()},
          {"name", name.Text()},
          {"help", 0},
          {"helpAt", 0LL},
          {"level", level ? level.Whole() + 1 : 0},
          {"moreInfo", looks}};
}

// The list and its count are written together so that they can't drift apart. The dotted name
// reaches the count alone and leaves the rest of privateData, such as the black list, as it is.
void Save(const Document& team, const ValueList& members) {
  DocumentTable::Write({{Kind::Update, kTeams, team.id, {{"members", members}, {"privateData.memberCount", members.Count()}}}});
}

// What waits for an answer: one document for each team and player.
std::string Pending(const std::string& team, const std::string& player) { return team + "_" + player; }

// A full team and a ban give the same answer, so a banned player isn't told which it was.
bool HasRoomFor(const Document& team, const std::string& player) {
  const auto banned = team.fields.Get("privateData")["blackList"].Get<ValueList>(nullptr);
  return MembersOf(team).Count() < Teams::kMostMembers && !(banned && banned.Contains(player));
}
void Join(const Document& team, const std::string& player) {
  // Asked again here because an application or invitation may be accepted long after it was sent,
  // when the player has found another team or the last place is taken. Those addressed to other
  // teams stay, and fail at this line.
  if (!TeamIdOf(player).empty()) Refuse("ALREADY_EXISTS");
  if (!HasRoomFor(team, player)) Refuse("RESOURCE_EXHAUSTED");
  const ValueList members = MembersOf(team).Copy();
  members.Add(NewMember(player, kMember));
  Save(team, members);
  DocumentTable::Write({{Kind::Merge, "User", player, {{"guild", team.id}}},
                        {Kind::Delete, kApplications, Pending(team.id, player), {}},
                        {Kind::Delete, kInvitations, Pending(team.id, player), {}}});
}

// The oldest member leads on when the last leader goes. A team of nobody is gone, with its place on the boards.
void Remove(const Document& team, const std::string& player) {
  const ValueList members;
  for (const Value& member : MembersOf(team))
    if (member["uid"].Text() != player) members.Add(member);
  // The chat rule reads leftGuild to let a player say goodbye in a team he is no longer in, so it
  // is set in the same write that removes "guild".
  DocumentTable::Write({{Kind::Merge, "User", player, {{"guild", NoField()}, {"leftGuild", team.id}}}});
  // Past this point at least one member is left, which the search for the oldest relies on.
  if (members.Empty()) {
    DocumentTable::Write({{Kind::Delete, kTeams, team.id, {}}});
    SQLite::Statement scores(Service<Backend>().Data(),
                             "DELETE FROM scores WHERE owner = ? AND board IN (SELECT id FROM documents WHERE collection = 'Leaderboard')");
    scores.bind(1, team.id);
    scores.exec();
    return;
  }
  const auto leads = [](const Value& member) { return member["role"].Text() == kAdmin; };
  if (std::none_of(members.begin(), members.end(), leads)) {
    const auto joined = [](const Value& member) { return member["joinedAt"].Get<DateTime>(); };
    // With joining dates of 3 and 5 March the first one leads; on equal dates it is whoever stands
    // earlier in the list. The role is set in the shared map, so the Save below writes it.
    const auto oldest = std::min_element(members.begin(), members.end(), [&](const Value& a, const Value& b) { return joined(a) < joined(b); });
    oldest->Get<ValueMap>().Set("role", kAdmin);
  }
  Save(team, members);
}

// What describes a team or a member may have any name but these.
void Merge(const ValueMap& into, const ValueMap& changes, std::initializer_list<const char*> kept) {
  // One forbidden name or overlong text refuses the whole call instead of being skipped. Names
  // with a dot are refused because, as in Save, they could reach into a field that is kept back.
  // Callers write only after this returns, so a half-filled map is never stored.
  for (const auto& [name, value] : changes) {
    if (std::find_if(kept.begin(), kept.end(), [&](const char* own) { return name == own; }) != kept.end() || name.find('.') != std::string::npos)
      Refuse("INVALID_ARGUMENT");
    if (value.Is<std::string>() && value.Text().size() > kLongestText) Refuse("INVALID_ARGUMENT");
    into.Set(name, value);
  }
}

// ---------------------------------------------------------------- the functions

Value Create(const ValueMap& arguments, const Caller& caller) {
  const std::string& player = caller.User();
  if (!TeamIdOf(player).empty()) Refuse("ALREADY_EXISTS");
  if (Trim(arguments.Get("name").Text()).empty()) Refuse("INVALID_ARGUMENT");
  const Document user = DocumentTable::Get("User", player);
  const ValueMap team{
      {"description", ""}, {"levelRequire", "0"}, {"badgeId", "0"}, {"isPublic", true}, {"country", user ? user.fields.Get("country").Text() : ""}};
  // Defaults come first so that arguments can replace them. Members and privateData are set
  // afterwards, and the founder starts as the only leader.
  Merge(team, arguments, {"id", "members", "privateData"});
  team.Set("members", ValueList{NewMember(player, kAdmin)});
  team.Set("privateData", ValueMap{{"memberCount", 1}});
  const std::string id = ToHex(RandomBytes(10));
  // The team and the founder's link to it go out in one write, since either alone would leave a
  // team that its founder can't act in.
  DocumentTable::Write({{Kind::Set, kTeams, id, team}, {Kind::Merge, "User", player, {{"guild", id}}}});
  return ValueMap{{"success", true}, {"guildId", id}};
}

Value UpdateInfo(const ValueMap& arguments, const Caller& caller) {
  const Document team = TeamOf(caller, true);
  // The changes are gathered in a map of their own, so only the fields that were sent are merged
  // and the others keep their values.
  const ValueMap changes;
  Merge(changes, arguments, {"id", "members", "privateData"});
  DocumentTable::Write({{Kind::Merge, kTeams, team.id, changes}});
  return Done();
}

Value UpdateMemberInfo(const ValueMap& arguments, const Caller& caller) {
  const Document team = TeamOf(caller, false);
  // The arguments go straight into the caller's entry within the team's list, and that is why
  // saving MembersOf(team) is enough. Nobody can change his uid, role or joining date this way.
  Merge(Member(team, caller.User()), arguments, {"uid", "role", "joinedAt"});
  Save(team, MembersOf(team));
  return Done();
}

Value UpdateMemberRole(const ValueMap& arguments, const Caller& caller) {
  const Document team = TeamOf(caller, true);
  const ValueMap member = Member(team, arguments.Get("memberId").Text());
  const std::string role = arguments.Get("role").Text();
  if (!member) Refuse("NOT_FOUND");
  if (role.empty()) Refuse("INVALID_ARGUMENT");
  member.Set("role", role);
  const ValueList members = MembersOf(team);
  // Checked after the new role is in the list, so it judges the outcome: a sole leader who makes
  // himself a member is refused, and nothing is saved. He has to raise somebody else first.
  if (std::none_of(members.begin(), members.end(), [](const Value& any) { return any["role"].Text() == kAdmin; })) Refuse("FAILED_PRECONDITION");
  Save(team, members);
  return Done();
}

// Where everybody may join he is in at once. Else his wish waits for the leader.
Value SendApplication(const ValueMap& arguments, const Caller& caller) {
  const std::string& player = caller.User();
  const Document team = DocumentTable::Get(kTeams, arguments.Get("guildId").Text());
  if (!team) Refuse("NOT_FOUND");
  if (!TeamIdOf(player).empty()) Refuse("ALREADY_EXISTS");
  // Here "success" means that the player is in the team now. False covers a full team, a ban and
  // an application that waits; Welcome relies on this to tell whether its newcomer got in.
  if (!HasRoomFor(team, player)) return ValueMap{{"success", false}};
  if (team.fields.Get("isPublic").Get<bool>(true)) {
    Join(team, player);
    return Done();
  }
  const ValueMap application;
  Merge(application, arguments, {"uid", "inviteBy"});
  // The uid always comes from the caller, since Merge refuses one among the arguments. A second
  // application to the same team replaces the first.
  application.Set("uid", player);
  DocumentTable::Write({{Kind::Set, kApplications, Pending(team.id, player), application}});
  return ValueMap{{"success", false}};
}

Value ReplyApplication(const ValueMap& arguments, const Caller& caller) {
  const Document team = TeamOf(caller, true);
  // The id is built from the leader's own team, so he can only answer applications made to it.
  const std::string player = arguments.Get("memberId").Text(), id = Pending(team.id, player);
  if (!DocumentTable::Get(kApplications, id)) Refuse("NOT_FOUND");
  // Join deletes the application itself, and when it refuses, the application stays for another
  // answer.
  if (arguments.Get("isAccept").Get<bool>())
    Join(team, player);
  else
    DocumentTable::Write({{Kind::Delete, kApplications, id, {}}});
  return Done();
}

Value SendInvitation(const ValueMap& arguments, const Caller& caller) {
  // Any member may invite, not only a leader. Whether the guest is free and the team has room is
  // asked when he accepts.
  const Document team = TeamOf(caller, false);
  const std::string player = arguments.Get("uid").Text();
  if (!DocumentTable::Get("User", player)) Refuse("NOT_FOUND");
  const ValueMap invitation;
  Merge(invitation, arguments, {"guildId", "inviteBy"});
  // The team and the inviter are filled in here, never taken from the arguments.
  invitation.Set("guildId", team.id);
  invitation.Set("inviteBy", caller.User());
  DocumentTable::Write({{Kind::Set, kInvitations, Pending(team.id, player), invitation}});
  return Done();
}

Value ReplyInvitation(const ValueMap& arguments, const Caller& caller) {
  const std::string team = arguments.Get("guildId").Text(), id = Pending(team, caller.User());
  if (!DocumentTable::Get(kInvitations, id)) Refuse("NOT_FOUND");
  // The invitation is used up by either answer, even if the team is gone or joining is refused
  // afterwards. An accepted one also opens a team that isn't public, for Join doesn't ask about
  // that.
  DocumentTable::Write({{Kind::Delete, kInvitations, id, {}}});
  if (!arguments.Get("isAccept").Get<bool>()) return Done();
  const Document joined = DocumentTable::Get(kTeams, team);
  if (!joined) Refuse("NOT_FOUND");
  Join(joined, caller.User());
  return Done();
}

Value Kick(const ValueMap& arguments, const Caller& caller) {
  const Document team = TeamOf(caller, true);
  const std::string player = arguments.Get("memberId").Text();
  if (!Member(team, player)) Refuse("NOT_FOUND");
  // Leaders must lose their role before they can be kicked, and this includes the caller. So he
  // always remains, and the team still exists when the black list is written below.
  if (IsAdmin(team, player)) Refuse("PERMISSION_DENIED");
  Remove(team, player);
  // The name is added to those already banned, and HasRoomFor then turns the player away from
  // every way in.
  if (arguments.Get("addToBlackList").Get<bool>())
    DocumentTable::Write({{Kind::Merge, kTeams, team.id, {{"privateData", ValueMap{{"blackList", Joined{{player}}}}}}}});
  return ValueMap{{"success", true}, {"memberId", player}};
}

Value LeaveTeam(const ValueMap&, const Caller& caller) {
  Remove(TeamOf(caller, false), caller.User());
  return Done();
}

Value UpdateSharedData(const ValueMap& arguments, const Caller& caller) {
  // Open to every member. All arguments go below the one name sharedData, so they can't touch the
  // team's other fields.
  DocumentTable::Write({{Kind::Merge, kTeams, TeamOf(caller, false).id, {{"sharedData", arguments.Copy()}}}});
  return Done();
}

// These names are a contract: games call them, and the neighbours use sendGuildApplication and
// updateGuildMemberInfo. A function renamed here must be renamed there as well.
BACKEND_FUNCTION("createGuild", &Create)
BACKEND_FUNCTION("updateGuildInfo", &UpdateInfo)
BACKEND_FUNCTION("updateGuildMemberInfo", &UpdateMemberInfo)
BACKEND_FUNCTION("updateGuildMemberRole", &UpdateMemberRole)
BACKEND_FUNCTION("updateGuildSharedData", &UpdateSharedData)
BACKEND_FUNCTION("sendGuildApplication", &SendApplication)
BACKEND_FUNCTION("replyGuildApplication", &ReplyApplication)
BACKEND_FUNCTION("sendGuildInvitation", &SendInvitation)
BACKEND_FUNCTION("replyGuildInvitation", &ReplyInvitation)
BACKEND_FUNCTION("kickGuildMember", &Kick)
BACKEND_FUNCTION("leaveGuild", &LeaveTeam)

}   // namespace

// The place in the list, or -1 for somebody who isn't in it. A team that wasn't found has an empty
// list and gives -1 too.
int Teams::MemberAt(const Document& team, const std::string& player) {
  return MembersOf(team).FindIndex([&](const Value& member) { return member["uid"].Text() == player; });
}

// Unlike leaveGuild, this does nothing for a player without a team instead of refusing, so it can
// be called without asking first.
void Teams::Leave(const std::string& player) {
  if (const Document team = DocumentTable::Get(kTeams, TeamIdOf(player)); MemberAt(team, player) >= 0) Remove(team, player);
}
