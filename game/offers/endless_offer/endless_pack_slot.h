#pragma once

#include "engine/scene/component.h"

// A pack in the endless row of offers. There are none yet.
class EndlessPackSlot : public Component {
  COMPONENT(EndlessPackSlot, Component)

 public:
  void ClearPendingIfMatches(int /*packId*/) {}   // its purchase no longer waits
};
