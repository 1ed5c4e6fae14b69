#pragma once

#include "engine/device/store.h"

namespace DailyReward {

// What is stored of the player's row of daily claims.
class DailyRewardUtilities {
 public:
  inline static const std::string KeyFirstDayClaim = "DailyRewardFirstDayClaim", KeyLastTimeClaim = "DailyRewardLastTimeClaim";

  static int GetDailyRewardCount() { return Store::GetInt("DailyRewardDailyRewardClaimCount"); }
  static void SetDailyRewardCount(int count) { Store::SetInt("DailyRewardDailyRewardClaimCount", count); }
};

}   // namespace DailyReward
