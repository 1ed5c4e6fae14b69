#pragma once

#include "game/core/singletons.h"

namespace AFramework::ISAdQuality {

// A service that watches what the ads show.
class ISAdQualityManager : public SingletonComponent<ISAdQualityManager> {
  COMPONENT(ISAdQualityManager, Component)

 public:
  void SetExtraUserID() {}   // once the player's analytics id is known
};

}   // namespace AFramework::ISAdQuality
