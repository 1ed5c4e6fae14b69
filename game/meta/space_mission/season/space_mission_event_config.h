#pragma once

#include "game/events/schedule/default_event_config.h"
#include "game/meta/space_mission/season/space_mission_records.h"

// One race as the remote values describe it.
struct SpaceMissionEventConfig : KVTGameEvent::DefaultEventConfig {
  int levelToShow = 0;       // as players count
  bool loopEnable = false;   // the last stage repeats instead of the mission ending
  std::string rewardPrefix = "x";
  List<StageConfigDto> stageConfig;   // one to three: each has a button and pictures of its own
  List<Shared<AIConfigDto>> aiConfig;

  std::string Fault() const;   // why it can't be raced, or nothing
  RECORD(SpaceMissionEventConfig, KVTGameEvent::DefaultEventConfig)
};
