#pragma once

#include "engine/base/base.h"

// Whether levels come from the level table (on) or from the older rules.
class LevelDifficultyThemeContainer {
 public:
  inline static Static<bool> UseLevelConfig{false};
};
