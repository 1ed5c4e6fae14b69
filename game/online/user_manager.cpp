/*
 * Keeps the signed-in player's cloud document in two shared statics, its snapshot and its fields,
 * and runs the requests that read, change or delete it. Answers come through callbacks, and
 * another player may have signed in by then, so requests remember the user id they started with
 * and compare it before they replace the document or sign out. A deletion also leaves a mark in
 * the device's store, which outlives the game until it is answered, withdrawn or cleared by
 * signing out.
 */
#include "game/online/user_manager.h"

#include "engine/device/device.h"
#include "engine/device/store.h"
#include "game/online/backend/cloud_function_manager.h"
#include "game/online/backend/firestore_manager.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"

using SocialServices::Logger;

static constexpr const char* kDeleting = "SocialDeletingAccount";   // whose deletion has not been answered

// Sets both statics together, so that they describe the same document.
void UserManager::Take(const Document& snapshot) {
  UserSnapshot = snapshot;
  CurrentUser = snapshot ? snapshot.fields : ValueMap();
}

// The callback hears about this read, not about what is kept: after a failed one the old document
// may still be in UserSnapshot. A snapshot with another id is replaced even then, so that one
// player's fields don't stay on for the next.
void UserManager::LoadUser(const Action<bool, bool>& callback) {
  const std::string uid = LoginManager::UserId();
  GetUser(uid, [=](bool success, Document document) {
    if (uid != LoginManager::UserId()) return callback(false, false);   // somebody else plays by now
    // When an answer gets lost, the document known so far stays: without one the game would no longer be uploaded.
    if (success || UserSnapshot->id != uid) Take(document);
    callback(success, static_cast<bool>(document));
  });
}

// Without a document store the callback runs at once, before this returns. It must be callable, as
// nothing here checks it.
void UserManager::GetUser(const std::string& uid, const Action<bool, Document>& callback) {
  const auto documents = FirestoreManager::I();
  if (!documents) return callback(false, {});
  documents->GetData(Collection::USER, uid.empty() ? LoginManager::UserId() : uid,
                     [callback](FirestoreQueryResult result) { callback(result.Success, result.DocSnapshot); });
}

void UserManager::UpdateProfile(const ValueMap& fields, const Action<bool>& callback) {
  // Every way out goes through here, so the signal is raised exactly once for each outcome, after
  // the caller's own callback.
  const auto finish = [callback](bool success) {
    if (callback) callback(success);
    SocialListener::OnUpdatedProfile->Raise(success);
  };
  const std::string uid = LoginManager::UserId();
  Logger::Log("UserManager UpdateProfile " + uid);
  // Nothing to change counts as success, even when nobody is signed in.
  if (fields.Empty()) return finish(true);
  const auto documents = FirestoreManager::I();
  if (!documents || uid.empty()) return finish(false);
  const std::optional<std::string> newName = fields.Has("displayName") ? std::optional(fields.Get("displayName").Text()) : std::nullopt;
  documents->UpdateData(Collection::USER, uid, fields.Copy(), [=](FirestoreQueryResult result) {
    Logger::Log("UserManager UpdateProfile success: $" + ToText(result.Success));
    if (!result.Success) return finish(false);
    if (uid == LoginManager::UserId()) Take(result.DocSnapshot);
    const auto& backend = *SocialServices::FirebaseManager::instance;
    // The name is also kept by the sign-in backend. It is changed there only after the document
    // was written, and the result of that second step is then the one reported.
    if (!newName || !backend) return finish(true);
    backend->ChangeDisplayName(*newName, finish);
  });
}

// Looks for the one document whose field for this sign-in type equals the provider's id. When none
// matches, "success" is still true and "data" is empty, so callers have to look at both.
void UserManager::GetUserInfo(SignInType type, const std::string& providerUserId, const Action<ValueMap>& callback) {
  const std::string* key = SignInConst::Find(SignInConst::SignInUserKeys, type);
  const auto documents = FirestoreManager::I();
  if (!key) Logger::LogError("GetUserInfo: SignInConst.SignInUserKeys type not found");
  if (!key || !documents) return callback({{"success", false}});
  documents->QueryData(Collection::USER, {{FirestoreQueryMethod::EQUAL, ValueList{*key, providerUserId}}, {FirestoreQueryMethod::LIMIT, 1}},
                       [callback](FirestoreQueryResult result) {
                         Value data;
                         if (result.Success && !result.Query.Empty()) {
                           const ValueMap fields = result.Query[0].fields;
                           fields.Set("Id", result.Query[0].id);
                           data = fields;
                         }
                         callback({{"success", result.Success}, {"data", data}});
                       });
}

void UserManager::CheckUserProvider(SignInType type, const std::string& providerUserId, const Action<ValueMap>& callback) {
  const std::string* provider = SignInConst::Find(SignInConst::SignInProviderKeys, type);
  const auto functions = CloudFunctionManager::I();
  // A null map stands for no usable answer and becomes {"success": false}, so the callback gets a
  // map in each case.
  const auto reply = [callback](const ValueMap& answer) {
    if (callback) callback(answer ? answer.Copy() : ValueMap{{"success", false}});
  };
  if (!provider) Logger::LogError("CheckUserProvider: SignInConst.SignInProviderKeys type not found");
  if (!provider || !functions) return reply(nullptr);
  functions->Call(CloudFunction::CHECK_USER_PROVIDER, {{"providerId", *provider}, {"providerUid", providerUserId}}, nullptr,
                  [reply](CloudFunctionCallback answer) { reply(answer.Result.Get<ValueMap>(nullptr)); });
}

// Fails at once, without leaving a mark, when there is no function manager, no firebaseUserId or
// no network. Otherwise the mark is stored before the call. An error answer is not believed
// straight away: the document is read again, and if it is gone the deletion counts as done.
void UserManager::DeleteAccount() {
  const auto functions = CloudFunctionManager::I();
  const std::string uid = LoginManager::UserId();
  if (!functions || Field("firebaseUserId").Text().empty() || !Device::IsConnected()) return SocialListener::OnDeletedAccount->Raise(false);
  Store::SetText(kDeleting, uid);   // if the game ends before the answer, the next sign-in finishes it
  // False once the mark was removed or belongs to another id, for example after KeepAccount while
  // the answer was on its way.
  const auto isStillWanted = [uid] { return Store::GetText(kDeleting) == uid; };
  const auto finish = [=] {
    // Has to be read before signing out, which clears the mark.
    const bool leaves = isStillWanted();   // else his game goes on in a new account
    if (LoginManager::UserId() == uid) LoginManager::SignOut();
    if (leaves) SocialListener::OnDeletedAccount->Raise(true);
  };
  functions->Call(CloudFunction::DELETE_ACCOUNT, ValueMap(), nullptr, [=](CloudFunctionCallback answer) {
    if (answer.Success) return finish();
    GetUser(uid, [=](bool isRead, Document account) {   // the answer may have got lost after the work was done
      // Only a successful read without a document proves the deletion. If the read fails too, the
      // account is taken to be still there.
      if (isRead && !account) return finish();
      if (!isStillWanted()) return;
      Store::Delete(kDeleting);   // whoever hears that it failed plays on
      SocialListener::OnDeletedAccount->Raise(false);
    });
  });
}

void UserManager::KeepAccount() { Store::Delete(kDeleting); }

// Signing out clears the mark. So when it is still there in a new account without a game, the marked account was deleted.
bool UserManager::IsBeingDeleted() {
  // Field also gives nothing while no document is loaded, so with a mark from another id the
  // answer means something only after the current player's document was read.
  const std::string uid = Store::GetText(kDeleting);
  return LoginManager::IsLoggedIn() && !uid.empty() && (uid == LoginManager::UserId() || !Field("gameData"));
}

// The null map says that nobody is signed in, unlike the empty one that Take leaves for a player
// without a document.
void UserManager::SignOut() {
  Store::Delete(kDeleting);
  UserSnapshot = Document();
  CurrentUser = ValueMap(nullptr);
}

bool UserManager::HaveAnyProviders() {
  // Each type in SignInProviderKeys needs an entry in SignInUserKeys as well, because the result
  // of Find is used without a check.
  for (const auto& [type, provider] : SignInConst::SignInProviderKeys)
    if (Field(*SignInConst::Find(SignInConst::SignInUserKeys, type))) return true;
  return false;
}

std::optional<SocialServices::UserInfo> UserManager::Info() {
  if (!*UserSnapshot) return {};
  const ValueMap& fields = UserSnapshot->fields;
  const auto text = [&](const char* name) { return fields.Get(name).Text(); };
  // Filled by position: the order must stay that of the members in UserInfo, since swapped strings
  // would still compile.
  SocialServices::UserInfo info{UserSnapshot->id,    text("firebaseUserId"),   text("anonymousUserId"), text("guestUserId"), text("facebookUserId"),
                                text("appleUserId"), text("gamecenterUserId"), text("country"),         text("displayName"), text("guild")};
  if (const auto profile = fields.Get("profile").Get<ValueMap>(nullptr))
    info.profile = SocialServices::UserProfileInfo{.joinedTime = profile.Get("joinedTime").Get<DateTime>()};
  return info;
}
