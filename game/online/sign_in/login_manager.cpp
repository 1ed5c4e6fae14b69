/*
 * Carries a sign-in from the request to a loaded and updated player document, and handles
 * sign-out, linking and unlinking. SignIn picks the guest, anonymous or provider path. These meet
 * in Await, which stores the account in CurrentUser, runs the action that remembers the login and
 * goes on to OnSignedIn, and End then reports the outcome through SocialListener. The counter
 * signIns numbers the attempts, so that Firebase and document answers to an older attempt can be
 * told from the current one's. Linking and unlinking run apart from this path and raise their own
 * events.
 */
#include "game/online/sign_in/login_manager.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/facebook_manager.h"
#include "game/online/sign_in/google_manager.h"
#include "game/online/sign_in/login_providers.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "services/documents/documents.h"
#include "services/functions/functions.h"

using SocialServices::Logger;

namespace {

// 30 days of 86,400 seconds, which CheckToAddMoreFields adds to the present time for "ttl".
constexpr int64_t kSecondsToKeepAnEmptyAccount = 2'592'000;
constexpr float kPatience = 60;   // seconds for a sign-in
// Number of the latest accepted attempt. Callbacks keep a copy and compare it when their answer
// comes.
Static<int> signIns{0};
// These give the store names "SocialServices_LastSignInType" and
// "SocialServices_LastFirebaseUserId". Changing either part makes a login remembered under the old
// name unreadable.
const std::string kLastType = std::string(SignInConst::PLAYER_PREFS_PREFIX) + SignInConst::PLAYER_PREFS_LAST_SIGN_IN_KEY,
                  kLastUser = std::string(SignInConst::PLAYER_PREFS_PREFIX) + SignInConst::PLAYER_PREFS_LAST_FIREBASE_USER_ID;

// The type is stored as its name, not its number. Empty or unknown text gives no "data" and so
// counts as no remembered login.
std::optional<SignInType> StoredType() {
  const ValueMap type = SignInConst::ConvertToSignInType(Store::GetText(kLastType));
  return type.Has("data") ? std::optional(static_cast<SignInType>(type.Get("data").Get<int>())) : std::nullopt;
}

template <class T>
std::string Problem(const std::string& name, const Task<T>& task) {
  return task.Cancelled() ? name + " was canceled." : name + " encountered an error: " + task.Error();
}

// A sign-in hears nothing more once another one has begun.
template <class F>
auto WhileLast(F hear) {
  // The number is taken when the wrapper is made, so wrap at the moment the call starts. A
  // callback wrapped during attempt 3 is dropped silently once signIns is 4.
  return [=, number = *signIns](const auto&... answer) {
    if (number == signIns) hear(answer...);
  };
}

// The player's own id at the provider that stands behind a type.
std::string IdAt(SignInType type) {
  // Anonymous and Guest have no provider key and so give "", as does a provider that isn't linked
  // to the account.
  const std::string* provider = SignInConst::Find(SignInConst::SignInProviderKeys, type);
  if (provider && LoginManager::IsLoggedIn())
    for (const auto& entry : (*LoginManager::CurrentUser)->ProviderData)
      if (entry.ProviderId == *provider) return entry.UserId;
  return "";
}

}   // namespace

ValueMap SignInConst::ConvertToSignInType(const std::string& text) {
  const auto type = text.empty() ? std::nullopt : ParseEnum<SignInType>(text);
  // A parsed value counts only if the enum's table has a name for it. A failed result carries no
  // "data", which is what StoredType tests.
  if (!type || !TableOfEnum(SignInType()).NameOf(static_cast<int>(*type))) return {{"success", false}};
  return {{"success", true}, {"data", static_cast<int>(*type)}};
}

// ---------------------------------------------------------------- what is remembered

LoginManager::LastLogin::operator ValueMap() const {
  const auto type = StoredType();
  if (!type) return nullptr;
  ValueMap info{{"signInType", static_cast<int>(*type)}, {"firebaseUserId", Store::GetText(kLastUser)}};
  // The provider's saved tokens join the same map, so it can be handed back to SignIn as authData.
  if (const auto provider = Utils::GetLoginProvider(*type))
    for (const auto& [key, secret] : provider->LoadInfo()) info.Set(key, secret);
  return info;
}

// Assigning null forgets the login, and assigning a map stores it. It is const because
// LastLoginInfo has no state of its own: everything lives in the stores.
const LoginManager::LastLogin& LoginManager::LastLogin::operator=(const ValueMap& info) const {
  if (!info) {
    // The stored type tells whose tokens to delete, so it has to be read before kLastType is
    // removed.
    if (const auto type = StoredType())
      if (const auto provider = Utils::GetLoginProvider(*type)) provider->DeleteInfo();
    Store::Delete(kLastType);
    Store::Delete(kLastUser);
    return *this;
  }
  // A map without "signInType" updates the login already remembered. If there is none either,
  // nothing is written.
  const auto type = info.Has("signInType") ? std::optional(static_cast<SignInType>(int(info.Get("signInType").Number()))) : StoredType();
  if (!type) return *this;
  Store::SetText(kLastType, ToText(*type));
  // The id comes from CurrentUser, not from the map, so CurrentUser must be set to the new account
  // before this assignment.
  if (const std::string uid = UserId(); !uid.empty()) Store::SetText(kLastUser, uid);
  if (const auto provider = Utils::GetLoginProvider(*type)) provider->SaveInfo(info);
  return *this;
}

// ---------------------------------------------------------------- signing in

void LoginManager::End(bool success) {
  // Cleared before the event is raised, so that a listener can begin another sign-in from inside
  // it.
  IsLoggingIn = false;
  if (success) SocialServices::TimeServer::OffsetTime = static_cast<int64_t>(Time::Real());
  SocialListener::OnLoggedIn->Raise(success);
}

// Checks the request, numbers it, starts its time limit and then branches by type. A refusal is
// logged and reported as a failed login.
void LoginManager::SignIn(SignInType type, const ValueMap& authData) {
  const auto refuse = [](const char* why) {
    Logger::LogError(why);
    End(false);
  };
  if (!SocialServices::FirebaseManager::IsInitialized) return refuse("SignIn: Please wait to Firebase App initiatlized.");
  // OnSignedIn dereferences the result of this same lookup without a test, so an unlisted type
  // must stop here.
  if (!SignInConst::Find(SignInConst::SignInUserKeys, type)) return refuse("SignIn: SignInConst.SignInUserKeys type not found");
  if (IsLoggingIn) return refuse("SignIn: Is logging in");
  // Set before any provider is asked, because one may fail within the same call, as
  // GameCenterLogin does. Set afterwards, it would undo the clearing in End.
  IsLoggingIn = true;
  // The capture raises the counter, so the number is new before the branches below copy it. If
  // attempt 4 ends after 10 seconds and attempt 5 begins at 30, the timer of 4 finds signIns at 5
  // and leaves it alone.
  tween::Call(kPatience, [number = ++signIns.Get()] {   // else no other sign-in could begin before the next start
    if (!IsLoggingIn || number != signIns) return;
    Logger::LogError("SignIn: no answer");
    End(false);
  });
  if (type == SignInType::Guest) return SignInAsGuest(authData);
  if (type == SignInType::Anonymous) {
    Logger::Log("Signing in to anonymous");
    return Await(Service<FirebaseAuthSdk>().SignInAnonymously(), "SignInWithAnonymous", type, [] {
      // Runs only after Firebase has accepted the account. It stores the type, as there are no
      // tokens to keep.
      AnonymousLogin().SignIn({{"success", true}}, nullptr, nullptr);
    });
  }
  const auto provider = Utils::GetLoginProvider(type);
  if (!provider) return refuse("Sign In: wrong type");
  // Here the action only covers failing to get a credential. Once there is one, the provider calls
  // SignInWithOtherProvider and Await reports the outcome.
  provider->SignIn(authData, nullptr, [] { End(false); });
}

void LoginManager::SignInAsGuest(const ValueMap& authData) {
  Logger::Log("Signing in to guest");
  // A given "guestId" is used as it stands. Otherwise the device id is taken without dashes and in
  // lower case, so "AB12-CD34" asks for "ab12cd34" and the same device asks for the same guest
  // each time.
  const std::string before = authData ? authData.Get("guestId").Text() : "";
  Service<Functions>()
      .Call("generateAccessToken", {{"uid", before.empty() ? ToLower(ReplaceAll(Device::Id(), "-", "")) : before}})
      .Then(WhileLast([](const Task<Value>& answer) {
        const std::string token = answer.Succeeded() ? answer.Result()["accessToken"].Text() : "";
        // The account was deleted on another device, or this one has lost its key: he goes on under a new one, else he would never get in again.
        const bool isStranger = answer.Error() == "PERMISSION_DENIED";
        // An empty token stops the sign-in unless the refusal was PERMISSION_DENIED, which goes on
        // below without a token.
        if (token.empty() && !isStranger) {
          Logger::LogError("SignInWithGuest: get accesstoken failed.");
          return End(false);
        }
        auto& accounts = Service<FirebaseAuthSdk>();
        // Both ways are recorded as Guest, so an account made anonymously here is also kept under
        // "guestUserId" and remembered as a guest login.
        Await(isStranger ? accounts.SignInAnonymously() : accounts.SignInWithCustomToken(token), "SignInWithGuest", SignInType::Guest, [] {
          GuestLogin().SignIn({{"success", true}}, nullptr, nullptr);
        });
      }));
}

// Providers come here with a finished credential. Their `record` saves the tokens, and waits in
// Await so that tokens Firebase refuses are not remembered.
void LoginManager::SignInWithOtherProvider(SignInType type, const Credential& credential, Action<> record) {
  Await(Service<FirebaseAuthSdk>().SignInWithCredential(credential), "SignInWithOtherProvider", type, std::move(record));
}

// Every sign-in path ends here. The attempt's number is copied when the task is handed over and
// checked when it completes.
void LoginManager::Await(const Task<FirebaseUser>& task, const std::string& name, SignInType type, Action<> record) {
  task.Then([=, number = *signIns](const Task<FirebaseUser>& done) {
    if (number != signIns) {   // Too late: another account plays by now, and its game must not be stored in this one. It signs in again.
      // While a newer attempt runs, its own answer will settle the account, and a failed late task
      // has changed nothing. Otherwise the late account is signed out again and listeners hear of
      // a failure.
      if (IsLoggingIn || !done.Succeeded()) return;
      Service<FirebaseAuthSdk>().SignOut();
      CurrentUser = Shared<FirebaseUser>();
      return End(false);
    }
    if (!done.Succeeded()) {
      Logger::LogError(Problem(name, done));
      return End(false);
    }
    // Must come before `record`, which saves the user id by reading CurrentUser.
    CurrentUser = New<FirebaseUser>(done.Result());
    if (record) record();
    OnSignedIn(type);
  });
}

// Loads the player's document and writes the ids it lacks before the sign-in counts as done.
void LoginManager::OnSignedIn(SignInType type) {
  UserManager::LoadUser(WhileLast([type](bool loaded, bool hasUser) {
    if (!loaded || !IsLoggedIn()) return End(false);   // or signed out meanwhile
    const std::string uid = UserId();
    const std::string& key = *SignInConst::Find(SignInConst::SignInUserKeys, type);
    ValueMap fields{{"firebaseUserId", uid}};
    // These two types have no id at a provider, so the Firebase id stands in. A guest "u1" gives
    // {"firebaseUserId": "u1", "guestUserId": "u1"}, while a Google player gets the id Google
    // knows him by.
    if (type == SignInType::Anonymous || type == SignInType::Guest)
      fields.Set(key, uid);
    else if (const std::string id = IdAt(type); !id.empty())
      fields.Set(key, id);
    // Tests whether the fields are present, not whether their values match. hasUser comes first
    // because the document is dereferenced only when there is one.
    const bool isKnown =
        hasUser && std::all_of(fields.begin(), fields.end(), [](const auto& field) { return UserManager::CurrentUser->Has(field.key); });
    const bool added = CheckToAddMoreFields(fields);
    Logger::LogFormat("User signed in successfully: {0}. HasUser: {1}", uid, hasUser);
    // With nothing new to store, the write is spared and the sign-in ends here.
    if (isKnown && !added) {
      Logger::Log("OnSignedIn LoadUser success.");
      return End(true);
    }
    // The sign-in succeeds only if this write does.
    UserManager::UpdateProfile(fields, WhileLast([](bool success) {
                                 success ? Logger::Log("OnSignedIn UpdateProfile success.") : Logger::LogError("OnSignedIn UpdateProfile failed.");
                                 End(success);
                               }));
  }));
}

// Adds to the caller's map, since const here doesn't prevent Set, and returns whether it grew.
// Going from 2 entries to 3 gives true and makes OnSignedIn write the profile.
bool LoginManager::CheckToAddMoreFields(const ValueMap& fields) {
  const int before = fields.Count();
  // A new player has no document, and an empty map lets the lookups below work for him too.
  const ValueMap document = *UserManager::CurrentUser ? *UserManager::CurrentUser : ValueMap();
  for (const auto& [type, provider] : SignInConst::SignInProviderKeys) {
    const std::string& key = *SignInConst::Find(SignInConst::SignInUserKeys, type);
    const std::string id = IdAt(type);
    // Catches up on providers linked to the account but missing from the document: a Google
    // sign-in to an account that also has Apple adds "appleUserId".
    if (!id.empty() && !fields.Has(key) && !document.Has(key)) fields.Set(key, id);
  }
  // Acts only when the two disagree. An empty account without "ttl" gets one 30 days ahead, and an
  // account in use that still has one gets NoField. An empty account that already has one keeps
  // its date, so signing in doesn't prolong it.
  if (UserManager::HasTtl() != UserManager::IsEmptyAccount())
    fields.Set("ttl", UserManager::HasTtl() ? Value(NoField()) : Value(Time::UtcNow().AddSeconds(kSecondsToKeepAnEmptyAccount)));
  // Firebase gives the creation time in milliseconds and FromUnix takes seconds: 1,700,000,000,000
  // becomes 1,700,000,000.
  if (!UserManager::HasJoinedTime()) fields.Set("profile", ValueMap{{"joinedTime", DateTime::FromUnix((*CurrentUser)->CreationTimestamp / 1000)}});
  return fields.Count() > before;
}

// Clears the providers, Firebase, the player's data and the remembered login before OnLoggedOut is
// raised, so listeners already find nobody signed in.
void LoginManager::SignOut() {
  if (const auto facebook = FacebookManager::I()) facebook->LogOut();
  if (const auto google = GoogleManager::I()) google->SignOut(true);
  Service<FirebaseAuthSdk>().SignOut();
  CurrentUser = Shared<FirebaseUser>();
  UserManager::SignOut();
  // Otherwise the next start could silently repeat this login.
  LastLoginInfo = nullptr;
  // The time limit of an attempt still running then finds nothing to end.
  IsLoggingIn = false;
  SocialListener::OnLoggedOut->Raise();
  Logger::Log("User signed out successfully.");
}

// ---------------------------------------------------------------- linking

void LoginManager::LinkToProvider(SignInType type, const ValueMap& authData) {
  const auto fail = [type] { SocialListener::OnLinked->Raise(false, type); };
  const auto provider = Utils::GetLoginProvider(type);
  // The provider gets the credential and calls StartLinkToProvider; `fail` covers the case where
  // it gets none.
  if (provider) return provider->LinkProvider(authData, nullptr, fail);
  Logger::LogError(SignInConst::Find(SignInConst::SignInUserKeys, type) ? "LinkToProvider: wrong type"
                                                                        : "LinkToProvider: SignInConst.SignInUserKeys type not found");
  fail();
}

void LoginManager::StartLinkToProvider(SignInType type, const Credential& credential) {
  // Getting the credential can take a while, so whether there is still an account to link to is
  // checked here.
  if (!IsLoggedIn()) return SocialListener::OnLinked->Raise(false, type);
  Service<FirebaseAuthSdk>().LinkWithCredential(credential).Then([type](const Task<FirebaseUser>& linked) {
    if (linked.Succeeded()) {
      // NoteLink reads the new provider's id from CurrentUser, so the returned account has to
      // replace the old one first.
      CurrentUser = New<FirebaseUser>(linked.Result());
      return NoteLink(type);
    }
    Logger::LogError(Problem("CoLinkToProvider", linked));
    SocialListener::OnLinked->Raise(false, type);
  });
}

void LoginManager::NoteLink(SignInType type) {
  // A linked account is no longer left to expire, whether or not an id is found. Linking Google
  // with id "g1" writes NoField for "ttl" and "g1" for "googleUserId".
  const ValueMap fields{{"ttl", NoField()}};
  if (const std::string id = IdAt(type); !id.empty()) fields.Set(*SignInConst::Find(SignInConst::SignInUserKeys, type), id);
  UserManager::UpdateProfile(fields, [type](bool success) {
    if (!success) Logger::LogError("OnLinked UpdateProfile failed.");
    SocialListener::OnLinked->Raise(success, type);
  });
}

bool LoginManager::IsLinkedToProvider(SignInType type) {
  // Anonymous and Guest have no provider key and are therefore never linked.
  const std::string* provider = SignInConst::Find(SignInConst::SignInProviderKeys, type);
  if (!provider || !IsLoggedIn()) return false;
  const auto& entries = (*CurrentUser)->ProviderData;
  return std::any_of(entries.begin(), entries.end(), [&](const auto& entry) { return entry.ProviderId == *provider; });
}

void LoginManager::UnlinkProvider(SignInType type) {
  const auto refuse = [type](const char* why) {
    Logger::LogError(why);
    SocialListener::OnUnlinked->Raise(false, type);
  };
  const std::string* key = SignInConst::Find(SignInConst::SignInUserKeys, type);
  if (!IsLoggedIn()) return refuse("UnlinkProvider: Not logged in yet.");
  if (!key) return refuse("UnlinkProvider: SignInConst.SignInUserKeys type not found");
  const std::string* provider = SignInConst::Find(SignInConst::SignInProviderKeys, type);
  if (!provider) return refuse("UnlinkProvider: type is not for Anonymous or Guest");
  if (!IsLinkedToProvider(type)) {
    // The account doesn't list the provider. If the document still holds its id, only that field
    // has to go, so Firebase isn't asked; without the field there is nothing to unlink.
    if (!*UserManager::CurrentUser || !UserManager::CurrentUser->Has(*key)) return refuse("UnlinkProvider: providerId is null or empty");
    Logger::LogError("UnlinkProvider: providerId is null or empty");
    return OnUnlinked(type);
  }
  Service<FirebaseAuthSdk>().Unlink(*provider).Then([=](const Task<FirebaseUser>& unlinked) {
    // The temporary text lives until refuse returns, so refuse must not keep the pointer.
    if (!unlinked.Succeeded()) return refuse(Problem("CoUnlinkProvider", unlinked).c_str());
    CurrentUser = New<FirebaseUser>(unlinked.Result());
    OnUnlinked(type);
  });
}

void LoginManager::OnUnlinked(SignInType type) {
  // UnlinkProvider has already found this key, so the lookup can be dereferenced.
  UserManager::UpdateProfile({{*SignInConst::Find(SignInConst::SignInUserKeys, type), NoField()}}, [type](bool success) {
    if (!success) Logger::LogError("OnUnlinked UpdateProfile failed.");
    SocialListener::OnUnlinked->Raise(success, type);
  });
}

// ---------------------------------------------------------------- what others ask

void LoginManager::AuthToProvider(SignInType type, const Action<ValueMap>& callback) {
  // Only asks the provider for its data; nobody is signed in or linked by it. The callback has to
  // be set.
  if (const auto provider = Utils::GetLoginProvider(type)) return provider->AuthToProvider(callback);
  Logger::LogError("AuthToProvider: wrong type");
  callback({{"success", false}});
}

void LoginManager::GetIdToken(const Action<std::string>& callback) {
  // void() gives both branches the same type, so an empty callback is simply skipped.
  if (!IsLoggedIn()) return callback ? callback("") : void();
  Service<FirebaseAuthSdk>().GetIdToken().Then([callback](const Task<std::string>& token) {
    if (!token.Succeeded()) Logger::LogError(Problem("GetIdToken", token));
    if (callback) callback(token.Succeeded() ? token.Result() : "");
  });
}

Map<std::string, std::string> LoginManager::ProviderEmails() {
  Map<std::string, std::string> emails;
  if (IsLoggedIn())
    for (const auto& entry : (*CurrentUser)->ProviderData)
      if (!entry.Email.empty() && !Contains(entry.Email, "privaterelay.appleid.com")) emails.Set(entry.ProviderId, entry.Email);
  return emails;
}
