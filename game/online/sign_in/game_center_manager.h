#pragma once

#include "game/core/singletons.h"
#include "services/firebase_auth/firebase_auth_sdk.h"

// Game Center. Where there is none, signing in fails.
class GameCenterManager : public SceneSingleton<GameCenterManager> {
  COMPONENT(GameCenterManager, Component)

 public:
  void SignIn(const Action<std::optional<FirebaseAuthSdk::Credential>>& callback);
};
