#pragma once

#include "game/core/floating_reward_layout.h"
#include "game/core/rewards/reward_data.h"

namespace DailyReward {
class RewardTypeManager;
struct DailyRewardSpriteManager;
}   // namespace DailyReward

// Shows granted rewards as small items that rise and fade. It publishes what the whole game knows of rewards.
class PanelFloatingReward {
 public:
  // rewards, position, scale, hasOverlay, bonus, useLocalPosition, layout
  using PlayAction = Action<List<DailyReward::RewardData>, Vec3, std::optional<Vec3>, bool, int, bool, FloatingRewardLayout>;

  inline static Static<Shared<DailyReward::RewardTypeManager>> RewardTypeManager;
  inline static Static<Shared<DailyReward::DailyRewardSpriteManager>> SpriteManager;
  inline static Static<PlayAction> OnPlayAnimation;
};
