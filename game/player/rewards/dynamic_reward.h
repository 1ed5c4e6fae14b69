#pragma once

#include "engine/base/base.h"

namespace DynamicReward {

// A reward of a game event.
struct RewardData {
  std::string RewardName;   // the reward code, not the kind's name
  int Quantity = 0;
  bool DoubleCollect = false;   // shown as a time of double collection, with the icon called CustomName
  std::string CustomName;
  std::string ToString() const;   // for the log
  RECORD(RewardData)
};

}   // namespace DynamicReward
