#pragma once

#include "engine/ui/sprite.h"

namespace DailyReward {

// The icons of rewards by the names of their kinds. The first one is the chest.
struct DailyRewardSpriteManager {
  Map<std::string, Shared<Sprite>> _sprites;

  Shared<Sprite> GetSpriteByName(const std::string& name) const { return _sprites.Get(name); }   // none when there is none
  Shared<Sprite> GetSpriteChest() const { return _sprites.All().at(0).value; }
  RECORD(DailyRewardSpriteManager)

  static Static<Shared<DailyRewardSpriteManager>> I;   // the calendar's; the game's is PanelFloatingReward::SpriteManager
};

inline Static<Shared<DailyRewardSpriteManager>> DailyRewardSpriteManager::I;

}   // namespace DailyReward
