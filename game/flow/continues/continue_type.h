#pragma once

#include "engine/base/data/enum.h"

namespace Quinberry::UI::Continue {

// What a continue after a loss is paid with.
ENUM(ContinueType, Video, Coin, Vip, Free)

}   // namespace Quinberry::UI::Continue
