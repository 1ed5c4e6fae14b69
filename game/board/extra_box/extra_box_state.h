/*
 * Lists the states that choose the box's panel and price.
 */
#pragma once

#include "engine/base/data/enum.h"

ENUM(ExtraBoxState, Lock, Unlocked, FreeUse, UseCoin, WatchVideo, Quantity)
