#pragma once

#include "engine/ui/graphics/graphic.h"

// The colour of a layer that glows over a coloured plate.
struct CollectObjectUtilities {
  static void SetAdditiveColor(const Ref<Graphic>& graphic, Colour colour, float customGreenValue, float customAlpha) {
    SetAdditiveColor(graphic, colour.r * customGreenValue + 0.2f, colour.g * customGreenValue, colour.b * customGreenValue, customAlpha);
  }
  static void SetAdditiveColor(const Ref<Graphic>& graphic, float r, float g, float b, float a) { graphic->SetColour({r, g, b, a}); }
};
