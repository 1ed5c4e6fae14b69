#pragma once

#include "engine/scene/node.h"

// Coins that spray from a point of the screen: "HomeButtons/Items/particle_explosion" with so many of them. Nothing while that is missing.
void SprayCoins(const Ref<Node>& below, Vec3 position, int count);
