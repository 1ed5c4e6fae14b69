#pragma once

#include "game/core/singletons.h"
#include "game/online/sign_in/login_providers.h"
#include "services/firebase_auth/firebase_auth_sdk.h"

namespace FirebaseService {

ENUM(SignInType, None_ = -1, Anonymous, Guest, Facebook, GameCenter)   // not the numbers of the live sign-in

struct SignInConst {
  inline static const std::vector<std::pair<SignInType, std::string>> SignInUserKeys = {{SignInType::Anonymous, "anonymousUserId"},
                                                                                        {SignInType::Guest, "guestUserId"},
                                                                                        {SignInType::Facebook, "facebookUserId"},
                                                                                        {SignInType::GameCenter, "gameCenterUserId"}};
  static ValueMap ConvertToSignInType(const std::string& text);   // {"success": ..., "data": the type's number}
};

// The older way to sign in, kept for the older cloud save. It remembers nothing between starts.
class FirebaseAuth : public SceneSingleton<FirebaseAuth> {
  COMPONENT(FirebaseAuth, Component)

 public:
  inline static Static<Shared<FirebaseUser>> CurrentUser;
  inline static Static<bool> IsLoggingIn{false};
  inline static Static<ValueMap> LastLoginInfo{nullptr};   // {"signInType": ...}, or none
  static bool IsLoggedIn() { return static_cast<bool>(*CurrentUser); }

  void SignIn(SignInType type, const ValueMap& authData = nullptr);
  void SignInByFacebook(const std::string& accessToken, const Action<bool>& completion);
  void SignInWithGameCenter(const Action<Shared<FirebaseUser>>& completion);   // none when it fails
  void GetProviderUserId(const Action<std::string>& completion);               // of the Game Center player; "" when it fails
  void SignOut();
  static std::optional<Task<>> DeleteAccount();   // none when nobody is signed in

  template <class T>
  static bool LogTaskCompletion(const Task<T>& task, const std::string& operation) {   // whether it succeeded
    const std::string error = (task.Code() ? Format("AuthError.{0}: ", task.Code()) : "") + task.Error();
    if (task.Succeeded()) Log::Info(operation + " completed");
    if (task.Cancelled()) Log::Info(operation + " canceled.");
    if (task.Failed()) Log::Info(operation + " encounted an error."), Log::Info(error);
    return task.Succeeded();
  }

  Event<> _onLogInSuccess, _onLogInFailed, _onLinkSuccess, _onLinkFailed, _onLoggedOut;

 protected:
  void OnCreate() override { IsLoggingIn = false; }
  void OnStart() override;

 private:
  void Fail();
  void EnterByGameCenter(const Action<Shared<FirebaseUser>>& completion);
  bool autoSignInAnonymous = false;
};

// Each notes that its way was used.
template <SignInType type>
struct NotedLogin : ILogin {
  void SignIn(const ValueMap& authData, Action<>, Action<>) override {
    if (authData && authData.Get("success").Get<bool>()) FirebaseAuth::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(type)}};
  }
};
using AnonymousLogin = NotedLogin<SignInType::Anonymous>;
using FacebookLogin = NotedLogin<SignInType::Facebook>;
using GameCenterLogin = NotedLogin<SignInType::GameCenter>;

}   // namespace FirebaseService
