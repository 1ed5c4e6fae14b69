#pragma once

#include "game/player/rewards/reward_data.h"

namespace DailyReward {

class RewardTypeManager;

// Rewards as configurations write them: texts like "C,100".
struct RewardList {
  List<std::string> Rewards;
  bool HasReward = false;

  static bool IsValidRawData(const std::string& text);
  bool IsValidData(const std::string& text) const { return IsValidRawData(text); }

  // The valid ones, or no list at all when none is valid.
  static List<RewardData> GetListRewardData(const List<std::string>& texts);
  List<RewardData> GetListRewardData() const { return GetListRewardData(Rewards); }
  // None for an unknown code or a broken number; the caller has checked the form.
  static std::optional<RewardData> GetRewardData(const RewardTypeManager& types, const std::string& text);
  RECORD(RewardList)
};

}   // namespace DailyReward
