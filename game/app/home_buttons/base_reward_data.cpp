/*
 * Describes two plain reward records by listing their fields.
 */
#include "game/app/home_buttons/base_reward_data.h"

DESCRIBE(BaseRewardData, FIELDS(RewardName, RewardQuantity, IsTime))
DESCRIBE(BaseRewardIcon, FIELDS(Icon))
