#pragma once

#include "engine/base/base.h"

enum class FloatingRewardLayout : int;
namespace DailyReward {
struct RewardData;
}

// rewards, position, scale, hasOverlay, bonus, useLocalPosition, layout
using ShowRewardsAction = Action<List<DailyReward::RewardData>, Vec3, std::optional<Vec3>, bool, int, bool, FloatingRewardLayout>;

// How granted rewards are seen: the panel that draws them sets it.
inline Static<ShowRewardsAction> ShowRewards;
