#pragma once

#include "engine/ui/graphics/text.h"

// A text with pictures in it, as two layers: its letters lie over the pictures, so that a count can stand on what it counts.
struct LayeredText {
  static void Prepare(const Ref<Text>& pictures, Ref<Text>& letters, const Shared<SpriteSet>& sprites);   // makes the upper layer when there is none
  static void Show(const Ref<Text>& pictures, const Ref<Text>& letters, const std::string& text);
};
