#pragma once

#include "engine/base/geometry.h"

// A curve that leaves p0 towards p1 and arrives at p2.
inline Vec3 QuadraticBezier(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  const float u = 1 - t;
  return p0 * (u * u) + p1 * (2 * u * t) + p2 * (t * t);
}
