#pragma once

#include "engine/time/time.h"

namespace VormelLibs {

// Counts game time up to a limit. It starts almost full: the first time is reached after a tenth of it.
class Timer {
 public:
  explicit Timer(float maxTime) : timer(0.9f * maxTime), maxTime(maxTime) {}
  void Update() { timer += Time::Delta(); }   // every frame
  bool IsReachLimitTime() const { return timer >= maxTime; }
  void Reset() { timer = 0; }
  void SetFull() { timer = maxTime; }   // the next check finds it reached

 private:
  float timer, maxTime;
};

}   // namespace VormelLibs
