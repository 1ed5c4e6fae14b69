#pragma once

#include "services/service.h"

// The mediation of advertisements. Its signals may come from any thread.
class LevelPlaySdk {
 public:
  virtual ~LevelPlaySdk() = default;
  Signal<> BannerLoadFailed, InterstitialShowFailed, RewardedVideoShowFailed;
};
