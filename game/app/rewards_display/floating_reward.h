/*
 * Joins a scene component with the shared rise of RisingReward: Init fills in the reward, and
 * switching the item on plays it.
 */
#pragma once

#include "engine/scene/component.h"
#include "game/app/rewards_display/rising_reward.h"

namespace DailyReward {
struct RewardData;
}

// One granted reward on the panel of floating rewards.
class FloatingReward : public Component, public RisingReward {
  COMPONENT(FloatingReward, Component)

 public:
  void Init(const DailyReward::RewardData& reward, Vec3 showPosition, Vec3 scale, int bonus, bool useLocalPosition);

 protected:
  void OnEnable() override;

 private:
  Routine PlayAnimation();
};
