#pragma once

#include "engine/ui/graphics/graphic_effect.h"

// The graphic's own shape behind it, moved aside.
class Shadow : public GraphicEffect {
  COMPONENT(Shadow, GraphicEffect)

 public:
  ::Colour colour = ::Colour::Hex(0x3B2046, 0.25f);
  Vec2 distance = {0, -6};

  Layer GetLayer() const override { return Layer::Back; }
  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;
};
