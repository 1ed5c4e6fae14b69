#pragma once

#include "engine/base/base.h"

namespace DailyReward {

// A kind of reward. Its name is also the name of its icon.
struct RewardType {
  std::string RewardName;
  std::string AbbreviationName;   // the reward code: "C", "H", "MTime" ...; letter case matters
  std::string ToString() const;
  RECORD(RewardType)
};

struct RewardTypeList {
  List<RewardType> RewardTypes;
  RECORD(RewardTypeList)
};

}   // namespace DailyReward
