/*
 * Finds reward pictures, either by reward code in a configured list or by sprite name in an atlas.
 * The lookups by code share IndexOf, and an unknown code gives a null sprite or an empty name.
 */
#include "game/meta/space_mission/space_mission_assets.h"

DESCRIBE(StageArt, FIELDS(Chest, TopBg, BotBg, UserRocket, AiRocket, RewardCloseChest, RewardOpenChest))
DESCRIBE(BgArtOfStageSO, FIELDS(ArtList))
DESCRIBE(SpaceMissionDynamicReward, FIELDS(RewardName, Sprite))
DESCRIBE(SM_DynamicRewardSO, FIELDS(dynamicRewards))
DESCRIBE(SpaceMissionResourceManager, FIELDS(itemRewardAtlas))

int SM_DynamicRewardSO::IndexOf(const std::string& code) const {
  // The code must match exactly, and the first of two equal entries counts.
  return dynamicRewards.FindIndex([&](const auto& reward) { return reward.RewardName == code; });
}
Shared<Sprite> SM_DynamicRewardSO::GetSpriteByRewardName(const std::string& code) const {
  const int at = IndexOf(code);
  return at < 0 ? nullptr : dynamicRewards[at].Sprite;
}
std::string SM_DynamicRewardSO::GetSpriteNameByRewardName(const std::string& code) const {
  const auto sprite = GetSpriteByRewardName(code);
  return sprite ? sprite->Name() : "";
}

Shared<Sprite> SpaceMissionResourceManager::GetItemSpriteFromAtlas(const std::string& name) const { return itemRewardAtlas->Find(name); }
