#pragma once

#include "engine/base/registry.h"

// Coins that lie elsewhere than in the player's purse, and change their worth with it. Registered by their owners.
struct CoinHolder {
  void (*MultiplyBy)(int factor);
};
