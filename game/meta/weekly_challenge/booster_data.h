#pragma once

#include "engine/base/base.h"

// A kind of reward of the weekly challenge.
struct BoosterName {
  std::string fullName;          // "doubleCollectMinute"
  std::string abbreviatedName;   // its reward code, "OTime"
  RECORD(BoosterName)
};

struct BoosterData {
  BoosterName boosterName;
  RECORD(BoosterData)
};

// One line of what an offer holds.
struct ActionAmountBoosterData {
  BoosterName boosterName;
  int amount = 0;
  RECORD(ActionAmountBoosterData)
};
