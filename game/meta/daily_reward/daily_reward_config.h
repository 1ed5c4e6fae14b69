#pragma once

#include "game/player/rewards/reward_list.h"
#include "game/player/rewards/reward_type_manager.h"

namespace DailyReward {

struct DailyRewardDay {
  std::string Note;               // for those who edit the configuration
  List<RewardList> RewardLists;   // one for each week, and then from the start
  RECORD(DailyRewardDay)
};

struct DailyRewardDataManager {
  List<DailyRewardDay> DailyReward;   // the seven slots of the calendar
  RECORD(DailyRewardDataManager)
};

// The rewards of the calendar come from afar. The last sound ones are kept; without any there is no calendar.
class DailyRewardConfig {
 public:
  static void LoadFromRemoteConfig(const std::string& config);
  static bool VerifyConfig(const std::string& config);
  static bool HasValidConfig();
  static std::string GetRemoteConfig();   // the copy that is kept
  static void SaveRemoteConfig(const std::string& config);
  static void LoadConfigFromUserData();

  inline static Static<Shared<DailyReward::DailyRewardDataManager>> DailyRewardDataManager;   // in use
  inline static Static<Shared<DailyReward::RewardTypeManager>> RewardTypeManager;             // once the calendar has opened
};

}   // namespace DailyReward
