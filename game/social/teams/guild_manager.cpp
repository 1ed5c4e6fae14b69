/*
 * Reads teams, members, applications and invitations from Firestore, and sends changes to a team
 * as cloud function calls. The list reads look in the cache first, then query, keep a successful
 * answer and raise an event of GuildListener, while HasGuild, Search and LoadInfo answer through a
 * callback. Function calls raise their event with the outcome but leave the cache alone, so
 * whoever needs fresh data after a change must clear it. In the events, and in the callbacks of
 * Search and LoadInfo, the leading bool is true on failure.
 */
#include "game/social/teams/guild_manager.h"

#include "game/online/social_settings.h"
#include "game/online/user_manager.h"

DESCRIBE(GuildManager, FIELDS(Caching))

using Method = FirestoreQueryMethod;

namespace {

// Empty text stands for both no loaded user and no team; callers that must tell them apart check
// CurrentUser first.
std::string OwnGuild() { return *UserManager::CurrentUser ? UserManager::CurrentUser->Get("guild").Text() : ""; }
ValueMap With(const ValueMap& customFields, const ValueMap& more) {
  // Works on a copy, so the caller's map stays as it was. The entries of more are set last and
  // win: a guildId among the custom fields can't replace the one given as an argument.
  const ValueMap all = customFields ? customFields.Copy() : ValueMap();
  for (const auto& [key, value] : more) all.Set(key, value);
  return all;
}

}   // namespace

void GuildListener::RemoveAllListeners() {
  // The events are static, so this drops the handlers of every listener at once. An event added to
  // GuildListener has to be added here too, or its handlers stay.
  for (Event* event : {&OnCreate, &OnLoadList, &OnLoadListWithPriority, &OnLoadMembers, &OnLoadApplications, &OnSendApplication, &OnAcceptApplication,
                       &OnDenyApplication, &OnLoadInvitations, &OnSendInvitation, &OnAcceptInvitation, &OnDenyInvitation, &OnUpdateMemberRole,
                       &OnUpdateMemberInfo, &OnUpdateInfo, &OnUpdateSharedData, &OnKickMember, &OnLeave})
    (*event)->Clear();
}

// ---------------------------------------------------------------- documents

void GuildManager::HasGuild(const Action<bool>& callback) {
  if (!callback) return;
  // With a loaded user the callback runs inside this call, otherwise only after the user has been
  // loaded. A failed load or a missing user counts as having no team.
  if (*UserManager::CurrentUser) return callback(!OwnGuild().empty());
  UserManager::LoadUser([callback](bool loaded, bool hasUser) { callback(loaded && hasUser && !OwnGuild().empty()); });
}

void GuildManager::Search(const std::string& field, const Value& value, int limit, const Action<bool, std::string, Value>& callback) {
  const auto answer = [callback](const FirestoreQueryResult& result) {
    if (callback) callback(!result.Success, result.Success ? "" : ErrorMessage::SEARCH_GUILD_FAILED, result.Success ? Value(result.Query) : Value());
  };
  const auto documents = FirestoreManager::I();
  // The empty result has to read as a failure, which relies on Success being false by default.
  if (!documents) return answer({});
  // Nothing is cached here, so the same search asks Firestore again.
  documents->QueryData(Collection::USER_GUILD, {{Method::GREATER_OR_EQUAL, ValueList{field, value}}, {Method::LIMIT, limit}}, answer);
}

void GuildManager::LoadInfo(const std::string& guildId, const Action<bool, Document>& callback) {
  const std::string id = guildId.empty() ? OwnGuild() : guildId;
  const auto answer = [callback](const Document& team) {
    if (callback) callback(!team, team);
  };
  // A player without a team who asks for his own gets a failure, before cache or network are
  // touched.
  if (id.empty()) return answer({});
  // The own team has one key, whichever it is.
  const std::string key = guildId.empty() ? CachingKey::GUILD_LOAD_INFO : std::string(CachingKey::GUILD_LOAD_INFO) + "#" + guildId;
  // The argument as given makes the key: "" uses the plain key, while "T1" uses the key ending in
  // "#T1". The own team asked for by its id is thus kept apart from the plain entry. As the plain
  // key names no team, the cache must be cleared when the player changes teams.
  if (Caching->InCaching(key)) return answer(Caching->Data.At(key).Data.Get<Document>());
  const auto documents = FirestoreManager::I();
  if (!documents) return answer({});
  documents->GetData(Collection::USER_GUILD, id, Action<FirestoreQueryResult>([=, this](FirestoreQueryResult result) {
                                                   // Only a document that was found is kept, so a
                                                   // failed read is tried afresh at the next call.
                                                   if (result.DocSnapshot) Caching->Save(key, result.DocSnapshot);
                                                   answer(result.DocSnapshot);
                                                 }).With(this));
}

void GuildManager::Load(const std::string& key, const char* failure, const char* collection, const FirestoreQueryParameters& steps, Event& heard) {
  // The answer may come after Load has returned. The event is held by reference, which works
  // because the events are static members; a local one would be gone by then. The failure text is
  // a bare pointer and must live as long.
  const auto answer = [=, this, &heard](const FirestoreQueryResult& result) {
    if (!result.Success) return heard->Raise(true, failure, nullptr);
    // Saved before the event is raised, so a handler that asks for the same list again finds it in
    // the cache. Failures are not saved.
    Caching->Save(key, result.Query);
    heard->Raise(false, "", result.Query);
  };
  const auto documents = FirestoreManager::I();
  documents ? documents->QueryData(collection, steps, Action<FirestoreQueryResult>(answer).With(this)) : answer({});
}

void GuildManager::LoadGuildList(int limit, const FirestoreQueryParameters& queryParameters, const Document& startAfter) {
  // This map only serves to build the cache key. The document to start after is represented by its
  // id, so every page is kept under a key of its own.
  const ValueMap parameters{{"limit", limit}};
  for (const auto& [method, value] : queryParameters) parameters.Set(method, value);
  if (startAfter) parameters.Set(Method::START_AFTER, startAfter.id);
  const std::string key = CachingManager::GetCachingKey(CachingKey::GUILD_LOAD_LIST, parameters);
  if (Caching->InCaching(key)) return GuildListener::OnLoadList->Raise(false, "", Caching->Data.At(key).Data);
  // The query itself needs the whole document to start after, not just the id. Pass the last
  // document of one page to get the next.
  FirestoreQueryParameters steps = queryParameters;
  if (startAfter) steps.push_back({Method::START_AFTER, startAfter});
  steps.push_back({Method::LIMIT, limit});
  Load(key, ErrorMessage::LOAD_GUILD_LIST_FAILED, Collection::USER_GUILD, steps, GuildListener::OnLoadList);
}

void GuildManager::LoadMembers(const std::string& guildId, int limit) {
  // The limit is part of the key, or a list cut at 10 could answer a request for all members.
  const std::string key = CachingManager::GetCachingKey(CachingKey::GUILD_LOAD_MEMBERS, {{"guildId", guildId}, {"limit", limit}});
  if (Caching->InCaching(key)) return GuildListener::OnLoadMembers->Raise(false, "", Caching->Data.At(key).Data);
  FirestoreQueryParameters steps{{Method::EQUAL, ValueList{"guild", guildId}}};
  // A negative limit adds no step, so the query isn't cut; 0 is still passed on as a limit.
  if (limit >= 0) steps.push_back({Method::LIMIT, limit});
  Load(key, ErrorMessage::LOAD_GUILD_MEMBERS_FAILED, Collection::USER, steps, GuildListener::OnLoadMembers);
}

void GuildManager::LoadApplications() {
  auto& heard = GuildListener::OnLoadApplications;
  const std::string key = CachingKey::GUILD_LOAD_APPLICATIONS;
  // The cache is asked before user and team are checked, so a kept list is given out without those
  // checks.
  if (Caching->InCaching(key)) return heard->Raise(false, "", Caching->Data.At(key).Data);
  if (!*UserManager::CurrentUser) return heard->Raise(true, ErrorMessage::USER_NOT_FOUND, nullptr);
  // Without this check the query would look for applications to a team with an empty id.
  if (OwnGuild().empty()) return heard->Raise(true, ErrorMessage::USER_NO_GUILD, nullptr);
  Load(key, ErrorMessage::LOAD_GUILD_APPLICATION_FAILED, Collection::GUILD_APPLICATION, {{Method::EQUAL, ValueList{"guildId", OwnGuild()}}}, heard);
}
void GuildManager::LoadInvitations() {
  auto& heard = GuildListener::OnLoadInvitations;
  const std::string key = CachingKey::GUILD_LOAD_INVITATIONS;
  if (Caching->InCaching(key)) return heard->Raise(false, "", Caching->Data.At(key).Data);
  if (!*UserManager::CurrentUser) return heard->Raise(true, ErrorMessage::USER_NOT_FOUND, nullptr);
  // Invitations belong to the player and not to a team, so they are matched by his own id, and
  // having no team is no obstacle.
  Load(key, ErrorMessage::LOAD_GUILD_INVITATION_FAILED, Collection::GUILD_INVITATION,
       {{Method::EQUAL, ValueList{"uid", UserManager::CurrentUser->Get("firebaseUserId").Text()}}}, heard);
}

// ---------------------------------------------------------------- functions

void GuildManager::Call(const char* function, const ValueMap& parameters, Event& heard) {
  const auto functions = CloudFunctionManager::I();
  // Here the event is raised before Call returns, so add handlers before asking for a change.
  if (!functions) return heard->Raise(true, ErrorMessage::FIREBASE_ERROR, nullptr);
  // Success is turned round, as the event's first value says whether the call failed. The
  // reference to the event outlives this call because the events are static.
  functions->Call(function, parameters, nullptr,
                  [&heard](CloudFunctionCallback answer) { heard->Raise(!answer.Success, answer.Exception, answer.Result); });
}

void GuildManager::Create(const ValueMap& info) { Call(CloudFunction::CREATE_GUILD, info, GuildListener::OnCreate); }
void GuildManager::UpdateInfo(const ValueMap& info) { Call(CloudFunction::UPDATE_GUILD_INFO, info, GuildListener::OnUpdateInfo); }
void GuildManager::UpdateMemberInfo(const ValueMap& info) { Call(CloudFunction::UPDATE_GUILD_MEMBER_INFO, info, GuildListener::OnUpdateMemberInfo); }
void GuildManager::UpdateMemberRole(const std::string& memberId, const std::string& role) {
  Call(CloudFunction::UPDATE_GUILD_MEMBER_ROLE, {{"memberId", memberId}, {"role", role}}, GuildListener::OnUpdateMemberRole);
}
void GuildManager::UpdateSharedData(const ValueMap& data) { Call(CloudFunction::UPDATE_GUILD_SHARED_DATA, data, GuildListener::OnUpdateSharedData); }
void GuildManager::SendApplication(const std::string& guildId, const ValueMap& customFields) {
  Call(CloudFunction::SEND_GUILD_APPLICATION, With(customFields, {{"guildId", guildId}}), GuildListener::OnSendApplication);
}
void GuildManager::ReplyApplication(const std::string& memberId, bool isAccept) {
  // One function serves both answers, and isAccept also picks the event. A refusal that fails is
  // therefore heard on OnDenyApplication, not on the accepting one.
  Call(CloudFunction::REPLY_GUILD_APPLICATION, {{"memberId", memberId}, {"isAccept", isAccept}},
       isAccept ? GuildListener::OnAcceptApplication : GuildListener::OnDenyApplication);
}
void GuildManager::SendInvitation(const std::string& uid, const ValueMap& customFields) {
  Call(CloudFunction::SEND_GUILD_INVITATION, With(customFields, {{"uid", uid}}), GuildListener::OnSendInvitation);
}
void GuildManager::ReplyInvitation(const std::string& guildId, bool isAccept, const ValueMap& customFields) {
  // The id and the answer are laid over the custom fields, so those can add to the request but not
  // change whom or what it answers.
  Call(CloudFunction::REPLY_GUILD_INVITATION, With(customFields, {{"guildId", guildId}, {"isAccept", isAccept}}),
       isAccept ? GuildListener::OnAcceptInvitation : GuildListener::OnDenyInvitation);
}
void GuildManager::KickMember(const std::string& memberId, bool addToBlackList) {
  Call(CloudFunction::KICK_GUILD_MEMBER, {{"memberId", memberId}, {"addToBlackList", addToBlackList}}, GuildListener::OnKickMember);
}
void GuildManager::Leave() { Call(CloudFunction::LEAVE_GUILD, ValueMap(), GuildListener::OnLeave); }
