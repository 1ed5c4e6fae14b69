#pragma once

#include "engine/base/registry.h"

// What a feature has to do with each level. It says so in a .cpp file of its own, and play names no feature:
//   const Registry<LevelRule>::Entry rule("mission pass", {.OnWon = &Count});
struct LevelRule {
  struct Won {
    int number = 0;       // as players count; the stored one is still this
    int difficulty = 0;   // of LevelDifficulty
    int multiplier = 1;   // what a hard one pays
  };

  void (*OnStart)() = nullptr;   // a new one, or one that comes back
  void (*OnWon)(const Won& level) = nullptr;
  void (*OnLost)() = nullptr;   // failed, restarted, or left and given up
};
