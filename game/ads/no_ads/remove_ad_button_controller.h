#pragma once

#include "game/core/singletons.h"

// Told when a screen with a button to remove ads opens. Nothing depends on it today.
class RemoveAdButtonController : public SingletonComponent<RemoveAdButtonController> {
  COMPONENT(RemoveAdButtonController, Component)

 public:
  void EnterHome() {}
  void OnOpenSpecialOffer() {}
  void OnOpenShop() {}
  void OnEnterPause() {}
  void OnEnterStarMultiple() {}
  void OnEnterStateNoAds() {}
};

// Marks the offer to remove ads on the pause screen and the star multiplier.
class PanelNoAds : public Component {
  COMPONENT(PanelNoAds, Component)
};
