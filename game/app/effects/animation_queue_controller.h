#pragma once

#include "game/core/singletons.h"

struct AnimationStatus {
  bool IsAnimating = false;
};

// Plays animations one after another. Each tells by itself whether it still runs, and keeps its place for at least `interval` seconds.
class AnimationQueueController : public SceneSingleton<AnimationQueueController> {
  COMPONENT(AnimationQueueController, Component)

 public:
  bool AddAnimation(Func<bool> status, Action<> action, float interval);   // refused while the queue plays
  bool StartAnimation();                                                   // refused, too

 private:
  struct Entry {
    Action<> action;
    Func<bool> status;   // true while it runs
    float interval;
  };
  Routine StartQueueAnimation();

  std::deque<Entry> queue;
  AnimationStatus _animStatus;
};
