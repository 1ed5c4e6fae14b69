#pragma once

#include "game/events/schedule/default_event_config.h"

namespace KVTGameEvent::MagicCauldron {

struct MagicCauldronRewardConfig {
  std::string name;   // a reward code
  int amount = 0;
  RECORD(MagicCauldronRewardConfig)
};

struct MagicCauldronStageConfig {
  int stageOrder = 0;   // only for messages: a stage is known by its place in the list
  int totalType = 0;    // kinds of elixirs, 3 to 7
  std::vector<MagicCauldronRewardConfig> rewardList;
  std::string replaceReward;   // the set that takes the place of rewardList while its event is in the game
  RECORD(MagicCauldronStageConfig)
};

struct MagicCauldronReplaceRewardConfig {
  std::string replaceReward, eventType;
  std::vector<MagicCauldronRewardConfig> ListReward;
  RECORD(MagicCauldronReplaceRewardConfig)
};

// A season of the cauldron, as the remote values tell it.
struct MagicCauldronRemoteConfig : DefaultEventConfig {
  static constexpr int kStages = 15;

  int levelRequired = 0;
  std::vector<MagicCauldronStageConfig> stages;
  std::vector<MagicCauldronRewardConfig> bigReward;
  std::vector<MagicCauldronReplaceRewardConfig> listReplaceReward;
  RECORD(MagicCauldronRemoteConfig, DefaultEventConfig)

  bool IsConfigValid() const;   // its dates are the schedule's matter; logs the first fault
};

}   // namespace KVTGameEvent::MagicCauldron
