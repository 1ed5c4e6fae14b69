#pragma once

#include <functional>

#include "tools/models/distance.h"

namespace clay {

struct Vertex {
  vec3 position, normal;
  float open = 1;   // 0 in the deepest crease
  uint8_t paint = 0;
  uint16_t part = 0;
  unsigned place = 0;   // equal where vertices of several parts share a point
};

struct Mesh {
  std::vector<Vertex> vertices;
  std::vector<unsigned> indices;   // counter-clockwise seen from outside
};

// Surface nets: one vertex in every cell of a grid that the surface crosses, one quad for every crossed edge of the grid.
// The vertex stands where the planes of the crossings meet, so that corners and edges of the clay stay sharp.
Mesh Skin(const std::function<float(vec3)>& distance, Box box, float cell);

// Gives vertices what their part says about the light: normal, creases, paint.
void Light(const Model& model, Vertex& vertex);

}   // namespace clay
