#pragma once

#include <array>

#include "game/core/constant.h"

namespace MiniGames::M01MR {

struct TapOnMoveBoardConstant {
  static constexpr int BoardWidth = 7, HolderCount = 7;
  static constexpr float MoveSpeed = 0.2145f;   // units a second
  static constexpr float DistanceToWarning = 4, ObjectYPosition = 0.5f;
  static constexpr std::array<int, 18> MissionData = {10, 20, 30, 15, 25, 35, 25, 40, 30, 35, 38, 40, 30, 35, 37, 40, 38, 45};   // triples by level

  static float RatioScale() { return Constant::RatioScale(); }
  static float Narrowing() { return std::min(RatioScale(), 1.0f); }   // all that lies on the track shrinks with a narrow screen
  static float Spacing() { return Narrowing() * 8 / 7 * 1.1f; }       // of the places on the board
};

}   // namespace MiniGames::M01MR
