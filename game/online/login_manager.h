#pragma once

#include "engine/base/base.h"
#include "services/firebase_auth/firebase_user.h"
#include "game/player/sign_in_type.h"

// Signing in. The outcome comes through SocialListener. While there are no
// accounts every attempt fails.
class LoginManager {
 public:
  inline static Static<Shared<FirebaseUser>> CurrentUser;   // none while nobody is signed in
  inline static Static<ValueMap> LastLoginInfo{nullptr};    // {"signInType": ..., "firebaseUserId": ...}, or none
  inline static Static<bool> IsLoggingIn{false};
  static bool IsLoggedIn() { return static_cast<bool>(*CurrentUser); }
  static Map<std::string, std::string> ProviderEmails() { return {}; }   // by provider

  // `authData` may hold "success", "data" and "guestId".
  static void SignIn(SignInType type, const ValueMap& authData = nullptr);
  static void SignOut();
  static void LinkToProvider(SignInType type, const ValueMap& authData = nullptr);
  static void UnlinkProvider(SignInType type);
  static bool IsLinkedToProvider(SignInType) { return false; }
  static void AuthToProvider(SignInType type,
                             const Action<ValueMap>& callback);   // {"success": ..., "data": ...}
  static void GetIdToken(const Action<std::string>& callback);    // "" when there is none
};
