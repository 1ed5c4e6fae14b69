#include "game/meta/daily_reward/daily_reward_sprite_manager.h"

namespace DailyReward {
DESCRIBE(DailyRewardSpriteManager, FIELDS(_sprites))
}
