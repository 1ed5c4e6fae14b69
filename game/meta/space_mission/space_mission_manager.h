#pragma once

#include "game/core/singletons.h"

// Where the player stands in the race.
struct StageInfoStatus {
  int currentStageDisplay = 0, currentStep = 0;
};

class StageManager : public Component {
  COMPONENT(StageManager, Component)

 public:
  StageInfoStatus CurrentStageInfo;
};

class SpaceMissionManager : public SingletonComponent<SpaceMissionManager> {
  COMPONENT(SpaceMissionManager, Component)

 public:
  std::string GetJoinedEventName() const { return ""; }
  Ref<StageManager> stageManager;
};
