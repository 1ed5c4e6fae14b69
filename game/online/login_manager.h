#pragma once

#include "engine/base/base.h"
#include "game/online/firebase_user.h"

// Signing in.
class LoginManager {
 public:
  static bool IsLoggedIn() { return static_cast<bool>(*CurrentUser); }
  inline static Static<Shared<FirebaseUser>> CurrentUser;   // none while nobody is signed in
  inline static Static<ValueMap> LastLoginInfo{nullptr};    // {"signInType": ..., "firebaseUserId": ...}, or none
};
