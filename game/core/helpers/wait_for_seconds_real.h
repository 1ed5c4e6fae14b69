#pragma once

#include "engine/time/routine.h"

// For routines: real time, also while the game stands still. One object can be waited on again and again.
struct WaitForSecondsReal {
  explicit WaitForSecondsReal(float time) : waitTime(time) {}
  operator Wait() const { return RealSeconds(waitTime); }

  float waitTime;
};
