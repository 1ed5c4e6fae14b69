#pragma once

#include "engine/ui/graphics/sprite.h"

struct BaseRewardData {
  std::string RewardName;   // its code
  int RewardQuantity = 0;
  bool IsTime = false;   // the quantity is a duration
  RECORD(BaseRewardData)
};

struct BaseRewardIcon {
  Shared<Sprite> Icon;
  RECORD(BaseRewardIcon)
};
