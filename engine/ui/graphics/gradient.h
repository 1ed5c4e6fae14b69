#pragma once

#include "engine/ui/graphics/graphic_effect.h"

namespace gpu {
struct EffectUse;
}

// Colours its graphic from top to bottom; in a text each letter.
class Gradient : public GraphicEffect {
  COMPONENT(Gradient, GraphicEffect)

 public:
  ::Colour top, bottom;

  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;

 private:
  mutable std::shared_ptr<gpu::EffectUse> use;   // the painter reads it until the frame is drawn
};
