#pragma once

#include "game/core/singletons.h"

class DragableObject;
struct SpecialObjectData;

namespace VormelLibs::UFO {

class UFO;

// At the start of a level a UFO crosses the board and drops what the player's row of wins has earned.
class UFOManager : public SceneSingleton<UFOManager> {
  COMPONENT(UFOManager, Component)

 public:
  void PlayAnimationUFO();   // nothing without a streak

 private:
  static const std::vector<SpecialObjectData>& RewardOf(int level);
  static std::vector<Ref<DragableObject>> SpawnBoosterObjectsReward(int level);

  Ref<UFO> UFOlv1, UFOlv2, UFOlv3, currentUFO;
};

}   // namespace VormelLibs::UFO
