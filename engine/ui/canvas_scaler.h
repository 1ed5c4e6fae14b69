#pragma once

#include "engine/ui/canvas.h"

// Tells how units and pixels of a root canvas relate. One unit is the same everywhere: see Screen::Unit.
class CanvasScaler : public Component {
  COMPONENT(CanvasScaler, Component)

 public:
  static constexpr Vec2 kReference = {1080, 1920};   // no canvas has fewer units
  float ScaleFactor() const;
};
