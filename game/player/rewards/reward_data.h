#pragma once

#include "game/player/rewards/reward_type.h"

namespace DailyReward {

// What every feature hands around when it gives something: a kind and how much of it. Quantities of timed kinds are minutes.
struct RewardData {
  Shared<DailyReward::RewardType> RewardType;   // none when the code was unknown: then it grants nothing
  int Quantity = 0;
  std::string ToString() const;   // "C,100"
  RECORD(RewardData)
};

struct RewardDataList {
  List<RewardData> RewardDatas;
  bool HasReward = false;
  RECORD(RewardDataList)
};

}   // namespace DailyReward
