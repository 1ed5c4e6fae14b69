#pragma once

// Reminds players to sign in.
class StateFacebookLogin {
 public:
  static void CheckLevelStartFacebookReminder() {}   // from which level on it counts
};
