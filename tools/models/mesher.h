#pragma once

#include <functional>

#include "tools/models/distance.h"

namespace clay {

struct Vertex {
  vec3 position, normal;
  float open = 1;        // 0 in the deepest crease
  uint8_t paint = 0;
  uint16_t part = 0;
  bool hidden = false;   // inside another part
};

struct Mesh {
  std::vector<Vertex> vertices;
  std::vector<unsigned> indices;   // counter-clockwise seen from outside
};

// Surface nets: one vertex in every cell of a grid that the surface crosses, one quad for every crossed edge of the grid.
// The vertex stands where the planes of the crossings meet, so that corners and edges of the clay stay sharp.
Mesh Skin(const std::function<float(vec3)>& distance, Box box, float cell);

// Every part on a grid of its own: colours meet in crisp edges.
Mesh FineMesh(const Model& model);

// One closed skin around all parts.
Mesh Silhouette(const Model& model);

}   // namespace clay
