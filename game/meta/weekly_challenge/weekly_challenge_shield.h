#pragma once

#include "game/core/singletons.h"

class Graphic;

// Takes all touches at home while the weekly challenge plays something.
class WeeklyChallengeShield : public SceneSingleton<WeeklyChallengeShield> {
  COMPONENT(WeeklyChallengeShield, Component)

 public:
  void SetEnable(bool enabled);

 protected:
  void OnCreate() override { SetEnable(false); }

 private:
  Ref<Graphic> nonDrawingGraphic;
};
