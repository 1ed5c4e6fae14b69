#pragma once

#include "tools/models/recipe.h"

namespace clay {

// A small dark ball that looks out of the clay is an eye. These are the white points that light leaves on the eyes of some parts,
// without those that have one already.
std::vector<Solid> Glints(const Model& model, const std::vector<bool>& hasEyes, const std::vector<bool>& isWhite);

}   // namespace clay
