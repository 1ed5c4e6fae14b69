#pragma once

#include "game/core/floating_reward_layout.h"
#include "game/core/rewards/reward_data.h"
#include "game/core/rewards/reward_type_manager.h"

namespace DailyReward {
struct DailyRewardSpriteManager;
}   // namespace DailyReward

// Shows granted rewards as small items that rise and fade. It publishes what the whole game knows of rewards.
class PanelFloatingReward {
 public:
  // rewards, position, scale, hasOverlay, bonus, useLocalPosition, layout
  using PlayAction = Action<List<DailyReward::RewardData>, Vec3, std::optional<Vec3>, bool, int, bool, FloatingRewardLayout>;

  static Shared<DailyReward::RewardTypeManager> RewardTypeManager() { return DailyReward::RewardTypeManager::OfGame(); }
  inline static Static<Shared<DailyReward::DailyRewardSpriteManager>> SpriteManager;
  inline static Static<PlayAction> OnPlayAnimation;
};
