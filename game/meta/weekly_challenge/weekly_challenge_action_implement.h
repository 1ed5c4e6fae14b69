#pragma once

#include "engine/base/signal.h"
#include "engine/base/static.h"

// What the weekly challenge needs of the game.
class WeeklyChallengeActionImplement {
 public:
  inline static Static<bool> OnDoneFetchRemoteConfig{false};
  inline static Static<Func<int>> GetCurrentLevel;               // from 0
  inline static Static<Action<bool>> OnTogglePreventTouch;   // while its animation runs at home
};
