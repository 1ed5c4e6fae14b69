#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/player/rewards/dynamic_reward.h"

namespace KVTGameEvent::DynamicReward {

using ::DynamicReward::RewardData;

// How a reward code looks.
struct GameEventDynamicReward {
  std::string RewardName;   // the code
  Shared<::Sprite> Sprite;
  std::string RewardPrefix = "+";   // before the amount
  RECORD(GameEventDynamicReward)
};

// All codes that have a picture, in the order in which rewards are shown. Each stands there once.
struct GameEventRewardTypeList {
  List<GameEventDynamicReward> DynamicRewards;
  RECORD(GameEventRewardTypeList)

  static Shared<GameEventRewardTypeList> OfGame();   // what all features share

  const GameEventDynamicReward* GetRewardByName(const std::string& spriteName) const;         // by its code; or none
  const GameEventDynamicReward* GetRewardBySpriteName(const std::string& spriteName) const;   // by its picture's name
  Shared<Sprite> GetSpriteByName(const std::string& spriteName) const;
  Shared<Sprite> GetSpriteBySpriteName(const std::string& spriteName) const;
  std::string GetRewardPrefixByName(const std::string& spriteName) const;   // "" for an unknown code
  bool IsValidReward(const std::string& rewardName) const { return GetRewardByName(rewardName); }
  Map<std::string, Shared<Sprite>> GetRewardTypes() const;   // throws when a code stands there twice
};

}   // namespace KVTGameEvent::DynamicReward
