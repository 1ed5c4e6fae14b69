/*
 * Looks up how a reward code is shown, in a config record loaded from the assets. Both searches,
 * by code and by picture name, walk the list from the front and stop at the first match. The
 * getters for sprites and prefixes build on them and turn a miss into null or an empty text.
 */
#include "game/events/rewards/game_event_reward_type_list.h"

#include "engine/scene/assets.h"

namespace KVTGameEvent::DynamicReward {

DESCRIBE(GameEventDynamicReward, FIELDS(RewardName, Sprite, RewardPrefix))
DESCRIBE(GameEventRewardTypeList, FIELDS(DynamicRewards))

Shared<GameEventRewardTypeList> GameEventRewardTypeList::OfGame() {
  return Assets::Load<GameEventRewardTypeList>("vormelgameevent_ConfigFiles/GameEventRewardTypeList");
}

// The pointer goes into DynamicRewards itself, so it must not outlive the list or a change to it.
const GameEventDynamicReward* GameEventRewardTypeList::GetRewardByName(const std::string& spriteName) const {
  for (const auto& reward : DynamicRewards)
    if (reward.RewardName == spriteName) return &reward;
  return nullptr;
}
// Entries without a picture are passed over, having no name to compare.
const GameEventDynamicReward* GameEventRewardTypeList::GetRewardBySpriteName(const std::string& spriteName) const {
  for (const auto& reward : DynamicRewards)
    if (reward.Sprite && reward.Sprite->Name() == spriteName) return &reward;
  return nullptr;
}

Shared<Sprite> GameEventRewardTypeList::GetSpriteByName(const std::string& spriteName) const {
  const auto* reward = GetRewardByName(spriteName);
  return reward ? reward->Sprite : nullptr;
}
Shared<Sprite> GameEventRewardTypeList::GetSpriteBySpriteName(const std::string& spriteName) const {
  const auto* reward = GetRewardBySpriteName(spriteName);
  return reward ? reward->Sprite : nullptr;
}
std::string GameEventRewardTypeList::GetRewardPrefixByName(const std::string& spriteName) const {
  const auto* reward = GetRewardByName(spriteName);
  return reward ? reward->RewardPrefix : "";
}

Map<std::string, Shared<Sprite>> GameEventRewardTypeList::GetRewardTypes() const {
  Map<std::string, Shared<Sprite>> icons;
  for (const auto& reward : DynamicRewards) {
    // A second entry would replace the first one's picture here, while GetRewardByName would go on
    // finding the first.
    if (icons.Has(reward.RewardName)) throw std::invalid_argument("GameEventRewardTypeList has the code '" + reward.RewardName + "' twice");
    icons.Set(reward.RewardName, reward.Sprite);
  }
  return icons;
}

}   // namespace KVTGameEvent::DynamicReward
