#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class Button;

namespace MetaLayer::MissionPass {

class RewardItem;

// What an ended season still owes, in one panel. It is the player's with the tap on the button, and once only.
class MissionPassClaimAllReward : public Component, public PassScreen, public IClaimAllRewardPanel {
  COMPONENT(MissionPassClaimAllReward, Component)

 public:
  void SetRewardData(const List<RewardData>& rewards) override;
  void Init() override;
  void OnEnter() override;
  void OnExit() override;   // gives it
  void OnClick();
  void PlayAnimation() override {}
  void StopAnimation() override {}
  void TestFunction();

 protected:
  void OnCreate() override;

 private:
  Routine LayOut();
  void SetLayout(bool isOn);

  Ref<Node> congratulationTitle, rectTransformRewardParent, rewardTransform;
  Ref<::Button> button;
  Ref<RewardItem> rewardItemTemplate;
  std::vector<Ref<RewardItem>> rewardItems;
  List<RewardData> _rewardData;
};

}   // namespace MetaLayer::MissionPass
