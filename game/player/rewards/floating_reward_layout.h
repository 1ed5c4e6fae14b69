#pragma once

#include "engine/base/data/enum.h"

// How several floating rewards lie: around a point, or in a zigzag column.
ENUM(FloatingRewardLayout, Circle = 1, Parallel)
