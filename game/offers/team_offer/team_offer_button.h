#pragma once

#include "engine/scene/node.h"

// Home's button of the team offer. There is none yet.
class TeamOfferButton {
 public:
  static void SpawnButton(const Ref<Node>& /*parent*/) {}
};
