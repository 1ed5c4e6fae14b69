#pragma once

#include "game/player/rewards/reward_list.h"

// Rewards that the player had earned but not taken when a season ended, of the mission pass and of other events. They wait here until he
// takes them; the button of the mission pass hands them out.
struct OwedRewards {
  static List<DailyReward::RewardData> Get();
  static bool Any() { return !Get().Empty(); }
  static void Add(const List<DailyReward::RewardData>& rewards);
  static void Add(const std::string& code, int quantity);
  static void Clear();
};
