#pragma once

#include "engine/base/registry.h"

// Whether a tutorial is due in a level, where only a floor above can tell. The entry has the tutorial's name.
struct TutorialRule {
  bool (*IsDue)(int level);   // the number that players see
};
