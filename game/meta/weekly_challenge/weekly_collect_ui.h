#pragma once

#include "game/core/singletons.h"

// During a level: how many of the theme's objects were found. There is none without a challenge.
class WeeklyCollectUI : public SceneSingleton<WeeklyCollectUI> {
  COMPONENT(WeeklyCollectUI, Component)

 public:
  void Show() {}
  void Hide() {}
  void UpdateUI() {}
  void IncreaseCollect() { collected++; }

  int collected = 0;
};
