#pragma once

#include "game/core/singletons.h"
#include "game/player/sign_in_type.h"

// Whether the player logged out of a provider in the game. The account stays linked to it.
class SocialLoginButtonManager {
 public:
  static bool GetDidLogoutProvider(SignInType type);
  static void SetDidLogoutProvider(SignInType type, bool didLogout);
  static void ResetAllLogoutProviderStatus();
};
