#pragma once

#include "game/player/rewards/reward_list.h"

// What the player has reached but not taken when a season ends, whatever runs in it. It waits here until he has taken it: the button of the
// mission pass hands it out.
struct OwedRewards {
  static List<DailyReward::RewardData> Get();
  static bool Any() { return !Get().Empty(); }
  static void Add(const List<DailyReward::RewardData>& rewards);
  static void Add(const std::string& code, int quantity);
  static void Clear();
};
