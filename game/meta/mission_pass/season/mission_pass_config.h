#pragma once

#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/reward_type_manager.h"

ENUM(MissionType, None_, Level, Collect)

namespace MetaLayer::MissionPass {

using RewardData = DailyReward::RewardData;
using RewardType = DailyReward::RewardType;
using RewardTypeManager = DailyReward::RewardTypeManager;

struct MissionPassEnums {
  enum class RewardListType { FreeOnly, VipOnly, Both };   // which rewards of a checkpoint there are
};

struct MissionPassConstant {
  static constexpr const char *KeyConditionUnlock = "condition_to_unlock",   // only progress of an older format has it
      *KeyCheckPoints = "checkpoints", *KeyCheckPoint = "checkpoint", *KeyMissions = "missions", *KeyRewardFree = "free", *KeyRewardVip = "vip";
  static constexpr const char* AutoShowMissionPass = "AutoShowMissionPass";   // after the pass's key: when it last opened
};

// The definition of a season, as it comes from afar:
//   {"levelRequired": 16, "startDate": ..., "checkpoints": [{"checkpoint": {"missions": ["L,3"], "free": ["C,100"], "vip": ["M,1", "ETime,15"]}}]}
// Missions are "L,levels" or "C,items,kind".
class MissionPassConfig {
 public:
  static constexpr const char* RewardRegexPattern = "^[a-zA-Z0-9]{1,20}[,][0-9]{1,20}$";

  static bool VerifyConfig(const std::string& config);   // logs every fault

  // The "checkpoint" objects in their order; no list when the text has no "checkpoints".
  static List<ValueMap> CheckPointsOf(const Value& definition);
};

// What stays the same from season to season: names, texts and the bonus bank.
struct MissionPassConfigData {
  std::string MissionPassName = "ClassicMissionPass";   // the key of the pass
  std::string PlayerPrefsKeyUserProgress = "qbx_quin_pass_current_check_points_data";
  std::string RewardPassName = "Mission Pass", BonusBankName = "<color=#FFD61F>Bonus Bank</color>";

  // {0}, {1}: the two names; X1: stages, X2: coins, X3: levels; x: a level.
  std::string TextAlreadyClaimReward = "You already claimed this\nreward!";
  std::string TextActivePass = "Activate {0} to\nclaim this reward!";
  std::string TextPassLevel = "Pass levels to unlock this\nreward!";
  std::string TextCompleteAllCheckPoint = "Complete all stages to unlock {0}!";
  std::string TextBonusBankBenefit =
      "Complete all X1 {0} stages to unlock the {1} and earn X2 gold for every X3 levels passed until the events ends.";
  std::string TextBonusBankMission = "Earn X2 gold for every X3 levels passed until the event ends.";
  std::string TextActiveToGetBonusBank = "Activate the {0} to unlock the {1} at the end of the stages!";
  std::string TextNotEnoughLevel = "Reach level x to open";

  int BonusBankValueNeededPerClaim = 15;   // won levels that fill the bank
  List<std::string> BonusBankRewards;      // "C,1000"; coins first

  std::string GetTextActivePass() const { return Format(TextActivePass, RewardPassName); }
  std::string GetTextCompleteAllCheckPoint() const { return Format(TextCompleteAllCheckPoint, BonusBankName); }
  std::string GetTextBonusBankBenefit() const { return Format(TextBonusBankBenefit, RewardPassName, BonusBankName); }
  std::string GetTextActiveToUnlockBonusBank() const { return Format(TextActiveToGetBonusBank, RewardPassName, BonusBankName); }
  List<RewardData> GetBonusBankRewards() const;   // anew each time, so nobody can change them
  RECORD(MissionPassConfigData)
};

}   // namespace MetaLayer::MissionPass
