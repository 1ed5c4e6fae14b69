#pragma once

#include <optional>

#include "engine/base/geometry.h"
#include "game/player/tutorial_item.h"

// How a tutorial looks: what it says, and where message, hand and window stand. Offsets are from the target, in units of a canvas
// that is scaled by kScale.
struct TutorialLook {
  static constexpr float kScale = 1.26f;

  std::string text;
  float size = -1;          // of the font; -1: that of the template
  bool hasButton = false;   // nothing else ends it
  Vec2 message;
  bool isCentred = false;     // the message stands in the middle, whatever the target
  std::optional<Vec3> hand;   // how it is turned; none: no hand points
  Vec2 handAt;

  struct Window {
    Vec2 at, size;   // the size in units of the canvas
    bool isCentred = false;
  };
  std::optional<Window> window;   // none: the target is lifted instead
  float veil = 0.98f;

  static TutorialLook Of(TutorialItem item);
};
