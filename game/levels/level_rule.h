#pragma once

#include "engine/base/data/value.h"
#include "engine/base/registry.h"

// What a feature has to do with each level. It says so in a .cpp file of its own, and play need not name it:
//   const Registry<LevelRule>::Entry rule("mission pass", {.OnWon = &Count});
struct LevelRule {
  struct Won {
    int number = 0;       // as players count; the stored one is still this
    int difficulty = 0;   // of LevelDifficulty
    int multiplier = 1;   // what a hard one pays
  };

  void (*OnStart)() = nullptr;   // a new one, or one that comes back
  // Gives all that the win brings. It reaches the disk together with the win; the popups that follow only show it, and may never come.
  void (*OnWon)(const Won& level) = nullptr;
  void (*OnLost)() = nullptr;   // failed, restarted, or left and given up

  // The app ended over a lost level: told at home. False when it can't be settled yet; then it is told again.
  bool (*OnLostUnseen)() = nullptr;
  bool (*HasToLose)() = nullptr;   // who gives up now would lose something of it

  // A level that is left and comes back: entries of its own in what is stored of it. OnRestore comes after OnStart.
  void (*OnSave)(const ValueMap& level) = nullptr;
  void (*OnRestore)(const ValueMap& level) = nullptr;
};
