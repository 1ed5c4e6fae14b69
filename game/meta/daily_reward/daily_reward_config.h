#pragma once

#include "engine/base/base.h"

namespace DailyReward {

class RewardTypeManager;

// What the seven-day calendar gives.
class DailyRewardConfig {
 public:
  inline static Static<Shared<DailyReward::RewardTypeManager>> RewardTypeManager;   // its own registry, there once its data is read
};

}   // namespace DailyReward
