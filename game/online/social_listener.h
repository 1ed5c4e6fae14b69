#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

// What becomes of accounts, for everybody who shows them.
struct SocialListener {
  inline static Static<Signal<>> OnFirebaseInitialized, OnLoggedOut;
  inline static Static<Signal<bool>> OnLoggedIn, OnDeletedAccount,
      OnUpdatedProfile;   // whether it worked
  inline static Static<Signal<bool, SignInType>> OnLinked, OnUnlinked;
};
