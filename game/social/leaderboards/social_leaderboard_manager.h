#pragma once

// All leaderboards. There are none yet.
class SocialLeaderboardManager {
 public:
  static void PushAllLeaderboard(bool /*force*/) {}   // the player's scores
  static void HideAllLeaderboard() {}
};

class TagLBController {
 public:
  static void OnSelect() {}   // opens the leaderboards at the tab shown last
};
