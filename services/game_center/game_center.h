#pragma once

#include "services/firebase_auth/firebase_auth_sdk.h"

// The game accounts that one maker's phones have.
class GameCenter {
 public:
  struct Player {
    std::string userName, userId, legacyId;
    bool isUnderage = false;
  };
  virtual ~GameCenter() = default;
  virtual Task<Player> Authenticate() = 0;
  virtual Task<FirebaseAuthSdk::Credential> GetCredential() = 0;   // of whoever is signed in there
};
