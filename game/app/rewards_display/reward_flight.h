#pragma once

#include "engine/time/tween.h"

class Graphic;

// The cell of a reward flies in from a point of the world to where its layout put it; until it leaves it can't be seen.
// Layouts above it must be off by then.
void FlyToItsPlace(const Ref<Component>& cell, std::vector<Ref<Graphic>> visible, Vec3 start, float delay);
