#pragma once

#include "engine/base/registry.h"

// What a feature does with a reward code of its own; the entry has the code's name.
struct GrantRule {
  void (*Add)(int amount) = nullptr;
  void (*Restore)(int quantity) = nullptr;   // support sets the value; none: it is added
};
