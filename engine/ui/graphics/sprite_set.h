#pragma once

#include "engine/ui/graphics/sprite.h"

// Sprites that belong together, found by name or number: the little pictures of a text, the frames of a skeleton.
struct SpriteSet {
  List<Shared<Sprite>> sprites;

  Shared<Sprite> Find(std::string_view name) const;   // none when there is none
  RECORD(SpriteSet)
};
