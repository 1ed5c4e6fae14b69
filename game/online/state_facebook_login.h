#pragma once

#include "engine/base/signal.h"
#include "engine/base/static.h"

// Reminds players to sign in.
class StateFacebookLogin {
 public:
  inline static Static<Action<>> OnLogInFail;   // may be empty

  static bool CanShowRemind() { return false; }      // asks once: on true the next reminder is far away
  static void CheckLevelStartFacebookReminder() {}   // from which level on it counts
  static void ResetStartLevel() {}                   // after a won level
};
