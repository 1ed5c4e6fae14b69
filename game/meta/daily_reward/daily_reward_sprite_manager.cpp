/*
 * Looks up an icon by name among its own sprites first, then in the reward list if one is set.
 */
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"

namespace DailyReward {

DESCRIBE(DailyRewardSpriteManager, FIELDS(_sprites, _rewards))

Shared<Sprite> DailyRewardSpriteManager::GetSpriteByName(const std::string& name) const {
  const Shared<Sprite> own = _sprites.Get(name);
  return own || !_rewards ? own : _rewards->GetSpriteByName(name);
}

}   // namespace DailyReward
