#pragma once

#include "engine/base/static.h"

// The pacing of interstitials.
class AdsLimiter {
 public:
  inline static Static<float> AdBreakTime{100.0f};    // seconds between two ad breaks during play
  inline static Static<float> AdInterTime{30.0f};     // seconds between other interstitials
  inline static Static<int> LevelStartShowInter{2};   // the first level with any
};
