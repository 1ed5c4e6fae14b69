#pragma once

#include "engine/base/base.h"

ENUM(ScreenEnum, Global, Home, Play, None_)

// A group of actions that run together, and how often.
struct UpdateInterval {
  float Interval = 1;   // seconds of game time
  ScreenEnum Screen = ScreenEnum::None_;
  Signal<> OnUpdate;

  void AddAction(const Action<>& action) {   // once, however often it is added
    if (!OnUpdate.Has(action)) OnUpdate.Add(action);
  }
  void RemoveAction(const Action<>& action) { OnUpdate.Remove(action); }
};
