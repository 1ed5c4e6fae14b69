/*
 * Declares a sign-in that answers through a callback with an optional credential, and static nonce
 * helpers that need no instance.
 */
#pragma once

#include "game/core/singletons.h"

struct AppleCredential {
  std::string UserId, IdToken, RawNonce;
  // Always empty, so callers get no name from here.
  std::string GetFullName() const { return ""; }
};

// Sign in with Apple, which this platform doesn't offer.
class AppleManager : public SceneSingleton<AppleManager> {
  COMPONENT(AppleManager, Component)

 public:
  void SignIn(const Action<std::optional<AppleCredential>>& callback);
  static std::string GenerateRandomString(int length);
  static std::string GenerateSHA256NonceFromRawNonce(const std::string& rawNonce);
};
