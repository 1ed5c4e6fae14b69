/*
 * Stateless helpers for circles and for colours written as hex digits.
 */
#include "game/core/helpers/qbx_utils.h"

bool QBX_Utils::IsInsideCircle(float x, float y, float centerX, float centerY, float radius) {
  const float dx = x - centerX, dy = y - centerY;
  // Compares squares, so no root is needed; a point exactly on the rim counts as inside.
  return dx * dx + dy * dy <= radius * radius;
}

List<Vec2> QBX_Utils::GetPositionsInsideCircle(int n, Vec2 center, float radius) {
  List<Vec2> points;
  for (int i = 0; i < n; i++) points.Add(center + GameRandom().InCircle() * radius);
  return points;
}

Colour QBX_Utils::HexToColor(std::string hex, float alpha) {
  // Seven characters are taken as a mark plus six digits.
  if (hex.size() == 7) hex.erase(0, 1);
  const auto colour = ParseColour("#" + hex);
  if (!colour) throw std::invalid_argument("'" + hex + "' is no colour like FF8000");
  // Alpha arrives on a scale of 0 to 255, so 255 becomes 1.
  return colour->WithAlpha(alpha / 255);
}
