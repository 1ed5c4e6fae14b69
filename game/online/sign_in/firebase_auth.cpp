/*
 * Signs players in to Firebase with a Facebook token or a Game Center credential, and shares the
 * outcome through the static CurrentUser, IsLoggingIn and LastLoginInfo. SignIn takes the
 * IsLoggingIn flag and hands Facebook on to SignInByFacebook, while Game Center starts at
 * SignInWithGameCenter. On success both store the user, release the flag and have a NotedLogin
 * record the way used, then call the completion. SignOut resets all three.
 */
#include "game/online/sign_in/firebase_auth.h"

#include "game/online/backend/firebase_manager.h"
#include "services/game_center/game_center.h"

namespace FirebaseService {

DESCRIBE(FirebaseAuth, FIELDS(autoSignInAnonymous, _onLogInSuccess, _onLogInFailed, _onLinkSuccess, _onLinkFailed, _onLoggedOut) OPERATIONS(SignOut))

ValueMap SignInConst::ConvertToSignInType(const std::string& text) {
  const auto type = ParseEnum<SignInType>(text);
  // A parsed value that has no name in the enum is refused as well. Facebook gives success with
  // data 2, as Anonymous is 0.
  if (!type || !TableOfEnum(SignInType()).NameOf(static_cast<int>(*type))) return {{"success", false}};
  return {{"success", true}, {"data", static_cast<int>(*type)}};
}

void FirebaseAuth::OnStart() {
  // This has to wait for Firebase, since SignIn refuses while FirebaseManager has no instance.
  if (autoSignInAnonymous) FirebaseManager::CheckAndTryInit(Action<>([this] { SignIn(SignInType::Anonymous); }).With(this));
}

void FirebaseAuth::Fail() {
  // The flag is released first, so listeners of the event already see that no login is running.
  IsLoggingIn = false;
  _onLogInFailed.Raise();
}

void FirebaseAuth::SignIn(SignInType type, const ValueMap& authData) {
  const auto refuse = [this](const char* why) {
    Log::Error(why);
    Fail();
  };
  if (!FirebaseManager::HasInstance()) return refuse("SignIn: Please wait to Firebase App initiatlized.");
  if (IsLoggingIn) return refuse("SignIn: Is logging in");
  IsLoggingIn = true;
  switch (type) {
    case SignInType::Anonymous: return;
    // There is only a warning here and no failure event, and the flag taken above is released.
    // SignInWithGameCenter is the entry for this type.
    case SignInType::GameCenter: IsLoggingIn = false; return Log::Warning("This platform is not supported");
    case SignInType::Facebook:
      if (authData) SignInByFacebook(authData.Get("accessToken").Text(), authData.Get("callback").Get<Action<bool>>());
      return;
    default: return refuse("Sign In: wrong type");
  }
}

void FirebaseAuth::SignInByFacebook(const std::string& accessToken, const Action<bool>& completion) {
  Service<FirebaseAuthSdk>().SignInWithCredential({"facebook.com", accessToken}).Then(this, [=, this](const Task<FirebaseUser>& login) {
    if (!login.Succeeded()) {
      Log::Error(login.Cancelled() ? "SignInFacebookWithCredentialAsync was canceled."
                                   : "SignInFacebookWithCredentialAsync encountered an error: " + login.Error());
      Fail();
    } else {
      // The user, the flag and LastLoginInfo are all set before completion runs, so it can read
      // them.
      CurrentUser = New<FirebaseUser>(login.Result());
      Log::Info(Format("Facebook signed in successfully: {0} ({1})", login.Result().DisplayName, login.Result().UserId));
      IsLoggingIn = false;
      FacebookLogin().SignIn({{"success", true}}, nullptr, nullptr);
    }
    // On failure the event from Fail has already gone out by now.
    if (completion) completion(login.Succeeded());
  });
}

// Who the Game Center player is to the backend; none when one of both refuses.
void FirebaseAuth::EnterByGameCenter(const Action<Shared<FirebaseUser>>& completion) {
  // completion is called without a check in here, so it must not be empty. The callers below wrap
  // their own optional one in a lambda.
  Service<GameCenter>().GetCredential().Then(this, [=, this](const Task<FirebaseAuthSdk::Credential>& credential) {
    if (!credential.Succeeded()) {
      Log::Info("GC Credential Task - Exception: " + credential.Error());
      return completion(nullptr);
    }
    // This signs in at the backend but leaves CurrentUser alone; storing the user is up to the
    // caller.
    Service<FirebaseAuthSdk>().SignInWithCredential(credential.Result()).Then(this, [=](const Task<FirebaseUser>& login) {
      if (LogTaskCompletion(login, "Sign-in")) return completion(New<FirebaseUser>(login.Result()));
      Log::Info(login.Cancelled() ? "Firebase Game Center auth was canceled"
                                  : "Firebase Game Center auth failed - (Make sure login with GameCenter on Firebase console is enabled)");
      completion(nullptr);
    });
  });
}

void FirebaseAuth::SignInWithGameCenter(const Action<Shared<FirebaseUser>>& completion) {
  EnterByGameCenter([=, this](Shared<FirebaseUser> user) {
    IsLoggingIn = false;
    if (user) {
      CurrentUser = user;
      Log::Info("Firebase Game Center auth completed | Game Center User ID:" + user->UserId);
      GameCenterLogin().SignIn({{"success", true}}, nullptr, nullptr);
    }
    if (completion) completion(user);
    // Here the caller hears of the failure before the event does, the other way round than with
    // Facebook.
    if (!user) Fail();
  });
}

void FirebaseAuth::GetProviderUserId(const Action<std::string>& completion) {
  // Asking for the id runs a whole Firebase sign-in, yet CurrentUser and IsLoggingIn stay
  // untouched.
  EnterByGameCenter([=](Shared<FirebaseUser> user) {
    if (!completion) return;
    if (!user) return completion("");
    // The first id that isn't empty wins.
    for (const auto& provider : user->ProviderData)
      if (!provider.UserId.empty()) return completion(provider.UserId);
  });
}

void FirebaseAuth::SignOut() {
  Service<FirebaseAuthSdk>().SignOut();
  // The state is emptied before the event, so its listeners see IsLoggedIn as false.
  CurrentUser = Shared<FirebaseUser>();
  LastLoginInfo = ValueMap(nullptr);
  IsLoggingIn = false;
  _onLoggedOut.Raise();
  Log::Info("User signed out successfully.");
}

// This only starts the deletion; CurrentUser and LastLoginInfo are left as they are.
std::optional<Task<>> FirebaseAuth::DeleteAccount() { return IsLoggedIn() ? std::optional(Service<FirebaseAuthSdk>().DeleteUser()) : std::nullopt; }

}   // namespace FirebaseService
