#pragma once

#include "game/events/rewards/game_event_reward_type_list.h"

namespace DailyReward {

// The icons of rewards by the names of their kinds. The first one is the chest.
struct DailyRewardSpriteManager {
  Map<std::string, Shared<Sprite>> _sprites;   // of what is no reward code
  Shared<KVTGameEvent::DynamicReward::GameEventRewardTypeList> _rewards;

  Shared<Sprite> GetSpriteByName(const std::string& name) const;   // none when there is none
  Shared<Sprite> GetSpriteChest() const { return _sprites.All().at(0).value; }
  RECORD(DailyRewardSpriteManager)

  static Static<Shared<DailyRewardSpriteManager>> I;   // the calendar's; the game's is PanelFloatingReward::SpriteManager
};

inline Static<Shared<DailyRewardSpriteManager>> DailyRewardSpriteManager::I;

}   // namespace DailyReward
