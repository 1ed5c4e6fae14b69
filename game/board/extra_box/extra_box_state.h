#pragma once

#include "engine/base/enum.h"

ENUM(ExtraBoxState, Lock, Unlocked, FreeUse, UseCoin, WatchVideo, Quantity)
