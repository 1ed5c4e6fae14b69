#pragma once

#include "game/core/singletons.h"

namespace MagicCauldron {

// The season of the cauldron. There is none yet.
class MagicCauldronGameEvent : public SceneSingleton<MagicCauldronGameEvent> {
  COMPONENT(MagicCauldronGameEvent, Component)

 public:
  virtual bool CanShowEventBtn() const { return false; }   // at home
};

}   // namespace MagicCauldron
