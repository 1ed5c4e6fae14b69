#pragma once

#include "game/core/singletons.h"

// Counts the theme's objects that were found in this level.
class WeeklyCollectUI : public SceneSingleton<WeeklyCollectUI> {
  COMPONENT(WeeklyCollectUI, Component)

 public:
  virtual void IncreaseCollect() { collected++; }

  int collected = 0;
};
