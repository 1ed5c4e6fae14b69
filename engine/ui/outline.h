#pragma once

#include "engine/ui/graphic_effect.h"

// A line of one colour around the graphic's shape.
class Outline : public GraphicEffect {
  COMPONENT(Outline, GraphicEffect)

 public:
  ::Colour colour = ::Colour::Hex(0x4A2A5E);
  float width = 5;

  Layer GetLayer() const override { return Layer::Edge; }
  float Reach() const override { return width; }
  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;
};
