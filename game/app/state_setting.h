#pragma once

#include "engine/base/base.h"

// The settings screen, which also keeps the player's ids.
class StateSetting {
 public:
  inline static Static<std::string> PseudoId;   // of this install in analytics; empty until it is known
};
