#pragma once

#include "engine/ui/graphics/sprite.h"

// Only what lies in the ellipse that fills it: photos for round frames. None of what a camera draws.
Shared<Sprite> Rounded(const Shared<Sprite>& sprite);
