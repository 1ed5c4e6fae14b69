#pragma once

#include "tools/models/mesher.h"

namespace clay {

struct Simplification {
  size_t triangles;       // stop at so few
  float error;            // or where a step would change more than this: area times squared deviation
  float normals = 0.1f;   // how far a surface is moved by a turn of its normal; 0 where only the outline counts
};

// Joins neighbouring vertices where it shows least. Unlike meshoptimizer 0.18 it watches normals and creases, too:
// without them flat faces take their shading from the rounded edges around them.
Mesh Simplify(const Mesh& fine, const Simplification& how);

}   // namespace clay
