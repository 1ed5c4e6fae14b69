#pragma once

#include "tools/models/recipe.h"

namespace clay {

// How far a point lies outside (above zero) or inside (below) the clay.
float Distance(const Part& part, vec3 p);
float Distance(const Model& model, vec3 p);

struct Box {
  vec3 low, high;
};

Box Around(const Part& part);        // with room for soft joints, which bulge
float Thinnest(const Part& part);   // half the smallest thickness of its solids

}   // namespace clay
