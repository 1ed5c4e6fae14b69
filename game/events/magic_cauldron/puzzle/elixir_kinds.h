#pragma once

#include "engine/base/base.h"

namespace KVTGameEvent::MagicCauldron {

// The kinds of elixirs; saved games hold their numbers.
ENUM(EItemType, EMPTY, TYPE_1 = 1, TYPE_2 = 2, TYPE_3 = 4, TYPE_4 = 8, TYPE_5 = 16, TYPE_6 = 32, TYPE_7 = 64)
inline constexpr int kElixirKinds = 7;

// NONE: it was judged wrong. IN_TRAY: placed, but not yet judged right.
ENUM(EItemState, NONE, IN_LAND, IN_TRAY, IN_TRAY_FIXED)

using Elixirs = std::vector<EItemType>;

}   // namespace KVTGameEvent::MagicCauldron
