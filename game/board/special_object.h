#pragma once

#include "engine/base/data/enum.h"

namespace SpecialObject {

// The role of an object on the board. A hidden box is named after what is inside it.
ENUM(SpecialObjectType, Normal, Hidden, Linked, Booster)

}   // namespace SpecialObject
