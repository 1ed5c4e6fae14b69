#pragma once

#include "services/service.h"

// The player's Google account.
class GoogleSignIn {
 public:
  struct Tokens {
    std::string idToken, accessToken;
  };
  virtual ~GoogleSignIn() = default;
  virtual Task<ValueMap> SignIn() = 0;   // the profile; asks only when nobody is signed in there
  virtual Task<Tokens> GetTokenResponse() = 0;
  virtual void SignOut(bool revokeAccessToken) = 0;
};
