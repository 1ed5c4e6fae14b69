#pragma once

#include "game/levels/objects/ss_object_type.h"

struct RewardComboBoosterData {
  SpecialObjectData Booster;
  float Probability = 0;
};

// Which booster a long combo earns: time when the player is quick, magnets when the clock is ahead of him.
class ComboBoosterGen {
 public:
  SpecialObjectData GetRewardByCombo(int comboCount) const;   // of type None for a combo that earns nothing
  static size_t RandomByWeight(const std::vector<float>& probs);

  static float PercentObjectsCompleted();
  static float PercentTimePassed();   // what is left
};
