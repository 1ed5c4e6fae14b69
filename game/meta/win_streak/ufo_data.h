#pragma once

#include "engine/base/base.h"

namespace VormelLibs::UFO {

struct UFOConstant {
  inline static const std::string KeyUFOLevel = "UFO_LEVEL";
  inline static const std::string TextLoseTemplate = "If you give up now, you will\nlose level [X] UFO Rush!";
  static constexpr std::array<int, 3> SetsToTake{2, 4, 8};   // one for each step of the streak
};

// How many levels in a row the player has won, at most three. As many kinds of boosters a UFO drops on the next board.
class UFOData {
 public:
  static int GetUFOLevel();
  static void SetUFOLevel(int value);
  static void IncreaseUFOLevel() { SetUFOLevel(GetUFOLevel() + 1); }
  static void ResetUFOLevel() { SetUFOLevel(0); }
  inline static Static<int> BeforeLastWin{0};   // for who shows the step that it brought
};

}   // namespace VormelLibs::UFO
