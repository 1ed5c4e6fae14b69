#pragma once

#include "engine/base/geometry.h"

#include <vector>

// A smooth way through points, walked at even speed.
class Path {
 public:
  enum class Space { World, Local };

  // Catmull-Rom from the walker's own place through all points.
  static Path Through(std::vector<Vec3> points, int segmentsPerPoint = 10);
  // Cubic Bezier: for each piece its end point and two control points.
  static Path Bezier(std::vector<Vec3> triples, int segmentsPerPoint = 10);

  Path& In(Space where) { return space = where, *this; }
  Path& Flat() { return flat = true, *this; }                       // z stays
  Path& LookAhead(float part) { return lookAhead = part, *this; }   // turns the walker's z to the point this part of the way on
  void StartAt(Vec3 start);                                         // fixes the way; before, At is useless

  Vec3 At(float part) const;   // 0 to 1 of the length
  float Length() const { return lengths.empty() ? 0 : lengths.back(); }
  Space Where() const { return space; }
  float Ahead() const { return lookAhead; }

 private:
  std::vector<Vec3> given, line;
  std::vector<float> lengths;   // up to each point of the line
  int segments = 10;
  Space space = Space::World;
  bool bezier = false, flat = false;
  float lookAhead = 0;
};
