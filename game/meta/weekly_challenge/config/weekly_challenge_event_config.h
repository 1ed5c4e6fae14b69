#pragma once

#include "game/events/schedule/default_event_config.h"

// One step of the ladder, as it is configured.
struct CheckPointData {
  int name = 0;
  int mission = 0;    // so many objects
  int reward = 0;     // how much of
  std::string type;   // this reward code
  RECORD(CheckPointData)
};

struct WeeklyChallengeEventConfig : KVTGameEvent::DefaultEventConfig {
  List<int> Objects = nullptr;   // the themes' numbers, from 1, one for each season in turn
  List<CheckPointData> Checkpoints = nullptr;
  RECORD(WeeklyChallengeEventConfig, KVTGameEvent::DefaultEventConfig)

  Value ToValue() const;   // with its key, and what follows from its dates for whoever reads the store
  static Shared<WeeklyChallengeEventConfig> FromStored(const Value& json);   // none when that is no record
};

class WeeklyDataValidator {
 public:
  static bool ValidateConfig(const Shared<WeeklyChallengeEventConfig>& config);   // usable now
  // Whether progress made under the one says nothing under the other. Another ladder or end keeps it.
  static bool CheckIfHasCriticalChanges(const Shared<WeeklyChallengeEventConfig>& saved, const Shared<WeeklyChallengeEventConfig>& fresh);
};
