/*
 * Fills a reward cell with picture, amount and marks, and can let it fly to its place. InitUI gets
 * prefix and time text through virtual methods, so a derived class can change them without
 * touching the rest. InitAnimation only stores the start and the delay, which PlayAnimation hands
 * on later. The type list is loaded at first use and then kept by the cell.
 */
#include "game/events/rewards/reward_item.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/app/rewards_display/reward_flight.h"
#include "game/events/game_event_extensions.h"

namespace KVTGameEvent::DynamicReward {

DESCRIBE(RewardItem, FIELDS(imageIcon, textQuantity, loopIcon, tagIcon, centerWhenNoPrefix))

Shared<::Sprite> IconOf(const RewardData& reward, const GameEventRewardTypeList& types) {
  if (const Shared<::Sprite> own = GameEventExtensions::GetInternalItemSprite(reward.RewardName)) return own;
  return reward.DoubleCollect ? types.GetSpriteBySpriteName(reward.CustomName) : types.GetSpriteByName(reward.RewardName);
}
bool IsTimed(const RewardData& reward) { return Contains(reward.RewardName, "Time"); }

Shared<GameEventRewardTypeList> RewardItem::RewardTypes() {
  if (!_rewardTypeList) _rewardTypeList = DynamicReward::GameEventRewardTypeList::OfGame();
  return _rewardTypeList;
}

std::string RewardItem::GetRewardPrefix(const std::string& rewardName) { return RewardTypes()->GetRewardPrefixByName(rewardName); }
std::string RewardItem::GetFormatTime(int minutes) { return FloatingReward::GetFormatTime(minutes); }

void RewardItem::InitUI(const RewardData& rewardData) {
  const std::string prefix = GetRewardPrefix(rewardData.RewardName);
  if (centerWhenNoPrefix) PlaceQuantity(!prefix.empty());
  imageIcon->SetSprite(IconOf(rewardData, *RewardTypes()));
  imageIcon->GetNode()->SetLocalAngles({});
  const bool isTimed = IsTimed(rewardData);
  // For a timed reward the quantity is minutes and gets formatted; otherwise the number stands as
  // it is, so 5 with the prefix "+" reads "+5".
  textQuantity->SetText(prefix + (isTimed ? GetFormatTime(rewardData.Quantity) : ToText(rewardData.Quantity)));
  // At most one of the two marks shows, and DoubleCollect decides which. Both are set each time,
  // so a reused cell loses the mark of its last reward.
  if (loopIcon) loopIcon->SetActive(isTimed && !rewardData.DoubleCollect);
  if (tagIcon) tagIcon->SetActive(isTimed && rewardData.DoubleCollect);
}

void RewardItem::PlaceQuantity(bool hasPrefix) {
  const Ref<Node> label = textQuantity->GetNode();
  const Vec2 place = label->AnchoredPosition();
  // Kept from the first call, before the label is moved. Without it a cell once centred could not
  // return to its place for a reward with a prefix.
  if (!originOffsetTextQuantity) originOffsetTextQuantity = place.x;
  label->SetAnchoredPosition({hasPrefix ? *originOffsetTextQuantity : 0, place.y});
}

void RewardItem::InitAnimation(Vec3 startPosition, float delay) {
  _startPosition = startPosition;
  _delay = delay;
}
void RewardItem::PlayAnimation() { FlyToItsPlace(this, {imageIcon, textQuantity}, _startPosition, _delay); }

}   // namespace KVTGameEvent::DynamicReward
