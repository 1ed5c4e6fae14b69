#pragma once

#include "game/player/rewards/reward_data.h"

// What the shop's packages hold, as remote configuration says.
class InAppPurchaseValueManager {
 public:
  static List<DailyReward::RewardData> GetRewardData(const std::string&) { return nullptr; }   // none when nothing is configured
};
