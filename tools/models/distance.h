#pragma once

#include "tools/models/recipe.h"

namespace clay {

// How far a point lies outside (above zero) or inside (below) the clay.
float Distance(const Part& part, vec3 p);
float Distance(const Model& model, vec3 p);

// Which way the distance grows fastest; about 1 long.
template <class Measure>
vec3 Slope(const Measure& distance, vec3 p) {
  constexpr float kStep = 0.002f;
  vec3 sum(0);
  for (vec3 corner : {vec3(1, -1, -1), vec3(-1, -1, 1), vec3(-1, 1, -1), vec3(1, 1, 1)}) sum += corner * distance(p + corner * kStep);
  return sum / (4 * kStep);
}

template <class Measure>
vec3 Normal(const Measure& distance, vec3 p) {
  const vec3 slope = Slope(distance, p);
  return glm::dot(slope, slope) > 1e-8f ? glm::normalize(slope) : vec3(0, 1, 0);
}

struct Box {
  vec3 low, high;
};

vec3 HalfBox(const Solid& solid);   // half the edges of a box around it, before its turn
Box Around(const Part& part);       // with room for soft joints, which bulge

}   // namespace clay
