/*
 * Declares stateless helpers for circle geometry, random angles and hex colours.
 */
#pragma once

#include "engine/base/base.h"

class QBX_Utils {
 public:
  // An n of zero or less gives an empty list.
  static List<Vec2> GetPositionsInsideCircle(int n, Vec2 center, float radius);
  static bool IsInsideCircle(float x, float y, float centerX, float centerY, float radius);
  static float GetRandomAngle() { return static_cast<float>(GameRandom().Range(15, 180)); }   // whole degrees
  static Colour HexToColor(std::string hex, float alpha = 255);                               // "#FF8000" or "FF8000"
};
