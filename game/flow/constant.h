#pragma once

#include "engine/base/static.h"

class Constant {
 public:
  inline static Static<int> STAR_CHEST_REWARD_TIME{1000};   // stars that fill the star chest
};
