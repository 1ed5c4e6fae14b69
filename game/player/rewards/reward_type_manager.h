#pragma once

#include "game/player/rewards/reward_type.h"

namespace DailyReward {

// The registry of reward kinds by code.
class RewardTypeManager {
 public:
  explicit RewardTypeManager(std::string_view json);   // of a RewardTypeList; throws when it is broken or repeats a code
  static Shared<RewardTypeManager> OfGame();           // that all features share: assets/tables/reward_types.json

  Shared<RewardType> GetRewardType(const std::string& code) const;   // a new one each time, none for an unknown code
  std::string GetRewardTypeString(const std::string& code) const;    // the kind's name, "" for an unknown code

  Map<std::string, std::string> RewardTypes;   // code to name
};

}   // namespace DailyReward
