#pragma once

#include "engine/scene/node.h"

// Plays sounds by name while the player's sound switch is on.
class AudioSystem {
 public:
  static Ref<Node> playEffect(const std::string&, float /*volume*/, bool /*randomPitch*/ = false) { return nullptr; }   // what plays it, or none
};
