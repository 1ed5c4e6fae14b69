#pragma once

#include "game/app/rewards_display/reward_flight.h"
#include "game/app/rewards_display/reward_item.h"
#include "game/meta/mission_pass/season/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// A reward of the pass in a row of them. It can fly in.
class RewardItem : public MetaLayer::DynamicReward::RewardItem {
  COMPONENT(RewardItem, MetaLayer::DynamicReward::RewardItem)

 public:
  using MetaLayer::DynamicReward::RewardItem::InitUI;
  void InitUI(const RewardData& reward);
  void FlyIn(Vec3 startPosition, float delay);
};

}   // namespace MetaLayer::MissionPass
