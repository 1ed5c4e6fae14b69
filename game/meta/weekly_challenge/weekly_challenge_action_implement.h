#pragma once

#include "engine/base/static.h"

// What the weekly challenge needs of the game.
class WeeklyChallengeActionImplement {
 public:
  inline static Static<bool> OnDoneFetchRemoteConfig{false};
};
