/*
 * Fills a reward item from the pass's own reward data and lets its icon and amount fly in
 * together.
 */
#include "game/meta/mission_pass/ladder/reward_item.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/mission_pass/pass_screen.h"

namespace MetaLayer::MissionPass {

DESCRIBE(RewardItem)

void RewardItem::InitUI(const RewardData& reward) {
  // Without a reward type nothing is set, and the item keeps what it showed before.
  if (reward.RewardType) SetUI(IconOf(reward), reward.Quantity, reward.RewardType->AbbreviationName, reward.RewardType->RewardName);
}

void RewardItem::FlyIn(Vec3 startPosition, float delay) { FlyToItsPlace(this, {Icon(), TextQuantity()}, startPosition, delay); }

}   // namespace MetaLayer::MissionPass
