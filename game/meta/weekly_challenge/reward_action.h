#pragma once

#include "engine/scene/component.h"
#include "game/meta/weekly_challenge/booster_data.h"
#include "game/player/booster_type.h"

// How the reward kinds of the weekly challenge are given; the scene binds each kind to one of these. `rewardType` is its full name.
class RewardAction : public Component {
  COMPONENT(RewardAction, Component)

 public:
  void GetCoinReward(std::string rewardType, int amount);
  void GetHeartReward(std::string rewardType, int amount);         // the game has no hearts: it only reports
  void GetHeartMinuteReward(std::string rewardType, int amount);   // nothing
  void GetRewardFreeze(std::string rewardType, int amount);
  void GetHint(std::string rewardType, int amount);
  void GetMagnet(std::string rewardType, int amount);
  void GetMagnetMinute(std::string rewardType, int amount);
  void GetRewardExtraTime(std::string rewardType, int amount);
  void GetRewardExtraTimeMinute(std::string rewardType, int amount);
  void GetRewardUndo(std::string rewardType, int amount);
  void GetRewardShuffle(std::string rewardType, int amount);
  void GetRewardExtraBox(std::string rewardType, int amount);
  void GetRewardExtraBoxMinute(std::string rewardType, int amount);
  void GetRewardDoubleCollect(std::string rewardType, int amount);

  static void GetRewardFromOffer(const List<ActionAmountBoosterData>& rewardData);   // the weekly offer was bought
};
