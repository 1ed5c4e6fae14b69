/*
 * Describes the fields of an event reward and builds its log text without CustomName.
 */
#include "game/player/rewards/dynamic_reward.h"

namespace DynamicReward {
DESCRIBE(RewardData, FIELDS(RewardName, Quantity, DoubleCollect, CustomName))

std::string RewardData::ToString() const { return Format("{0},{1}, {2}", RewardName, Quantity, ToText(DoubleCollect)); }
}   // namespace DynamicReward
