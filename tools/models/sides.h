#pragma once

#include <string>

#include "tools/models/mesher.h"

namespace clay {

struct Side {
  const char* name;
  vec3 way;   // from the model
};

// From where one sees a single colour: a thing that lies in the heap like that is hard to name.
std::vector<Side> PlainSides(const Mesh& skin);
std::string PlainSidesText(const Mesh& skin);   // "above, behind"; empty when there is none

}   // namespace clay
