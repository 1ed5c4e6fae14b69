#pragma once

#include "game/player/rewards/reward_data.h"

// What the popups that report a purchase are opened with.
struct RewardAnimationParameter {
  bool Purchased = false;                               // else it was cancelled
  List<DailyReward::RewardData> RewardDatas{nullptr};   // fly when the popup closes; none: nothing does
  Vec3 ShowPos;
  Action<> Callback;   // once it closes, after the rewards have started
  bool UseLocalPosition = false;
  std::string Reason;   // why nothing was bought, where it was not the player's choice
};
