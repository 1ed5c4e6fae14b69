#pragma once

#include <vector>

#include "engine/base/data/enum.h"

ENUM(HapticKind, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, None_)

// Taps that a hand feels. Devices without them only remember what was asked for.
namespace Haptics {

void Play(HapticKind kind);
std::vector<HapticKind> TakePlayed();   // since the last time, for tests and tools

}   // namespace Haptics
