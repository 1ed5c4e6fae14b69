#pragma once

#include "engine/scene/component.h"
#include "game/player/rewards/dynamic_reward.h"

class MissionPassManager;

namespace MetaLayer::MissionPass {

class MissionPassClaimAllReward;

// Tells the pass what to do in this game: which popups open, how rewards are granted, what is reported. It fills
// MissionPassActionsRequired.
class MissionPassInitializer : public Component {
  COMPONENT(MissionPassInitializer, Component)

 public:
  static List<DynamicReward::RewardData> RewardDataList();   // what teammates get when somebody buys the pass
  static void OnReceiveTeamOffer(std::string offerName, bool success);

 protected:
  void OnCreate() override;

 private:
  void SetUpMissionPass();
  static void SetUpReports();
  static void SetUpShop();

  void ShowPopupMissionPass();   // or what an ended season still owes
  bool ShowOwedRewards();
  void OnClickOnButtonMissionPass();

  Ref<MissionPassManager> missionPassManager;
  Ref<MissionPassClaimAllReward> missionPassClaimAllReward;
};

}   // namespace MetaLayer::MissionPass
