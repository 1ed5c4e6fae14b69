#pragma once

#include "game/core/singletons.h"

namespace VormelLibs::UFO {

// At the start of a level a UFO crosses the board and drops what the player's row of wins has earned.
class UFOManager : public SceneSingleton<UFOManager> {
  COMPONENT(UFOManager, Component)

 public:
  void PlayAnimationUFO();   // nothing without a streak
};

}   // namespace VormelLibs::UFO
