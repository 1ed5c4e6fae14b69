#include "game/player/rewards/dynamic_reward.h"

namespace DynamicReward {
DESCRIBE(RewardData, FIELDS(RewardName, Quantity, DoubleCollect, CustomName))
}
