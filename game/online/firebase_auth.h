#pragma once

#include "game/core/singletons.h"
#include "services/firebase_auth/firebase_user.h"
#include "services/service.h"

namespace FirebaseService {

// The older way to sign in, kept for the older cloud save.
class FirebaseAuth : public SceneSingleton<FirebaseAuth> {
  COMPONENT(FirebaseAuth, Component)

 public:
  inline static Static<Shared<FirebaseUser>> CurrentUser;
  inline static Static<ValueMap> LastLoginInfo{nullptr};   // {"signInType": ...}, or none

  std::optional<Task<>> DeleteAccount() { return {}; }   // none when nobody is signed in
};

}   // namespace FirebaseService
