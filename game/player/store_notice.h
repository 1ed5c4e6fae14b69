#pragma once

#include "engine/scene/component.h"

// Stands in the game's place while the player's data can't be reached: nobody shall play on as a new player and lose the old one.
class StoreNotice : public Component {
  COMPONENT(StoreNotice, Component)

 public:
  void OnTryAgainClicked();

 protected:
  void OnFocus(bool on) override;   // back from the device's settings, where there is more room now
};
