#pragma once

#include <string>

#include "tools/models/recipe.h"

namespace clay {

struct Baked {
  size_t models, shapes, freshShapes, freshIcons, triangles, shadowTriangles;   // triangles: of the average model
};

// Writes models.bin, models.txt and icons/NAME.png. What the folder holds of equal recipes is taken over from there.
Baked BakeInto(const std::string& folder, const std::vector<Model>& models, int threads);

}   // namespace clay
