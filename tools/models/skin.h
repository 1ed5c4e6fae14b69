#pragma once

#include "tools/models/mesher.h"

namespace clay {

// What one can see of a model as one closed surface. Where the surfaces of two parts cross runs a seam: there both own a vertex at the
// same place, and no triangle reaches over it. So colours keep their crisp edges however much the mesh is simplified.
Mesh OuterSkin(const Model& model);

}   // namespace clay
