#pragma once

#include "engine/ui/graphics/sprite.h"

namespace OpenChest {

class RewardCard;

// What cards of rewards are made of: their template, the pictures by reward code, and how a row of them stands.
struct RewardConfig {
  std::string templateRewardCard;   // the template's path
  List<Shared<Sprite>> iconSprites;
  std::string rewardTypeListRawData;   // a text below assets/ with a line "picture,code" for each
  float RewardDistance = 200, RewardYPosition = 220;
  RECORD(RewardConfig)

  void Initialize() const;   // once
  Ref<RewardCard> GetRewardCard() const;
  static void ReturnRewardCard(Ref<RewardCard> card);
  Shared<Sprite> GetSpriteByKey(const std::string& key) const;
  Vec3 PlaceOf(int index, int count) const {
    return {RewardDistance * (static_cast<float>(index) + 0.5f - static_cast<float>(count) / 2), RewardYPosition, 0};
  }

 private:
  void InitRewardTypeList() const;
};

}   // namespace OpenChest
