#pragma once

#include "engine/ui/graphics/graphic_effect.h"

class Image;

// Leaves a part of its graphic out, in the shape and place of another image: a dark veil with a window on what matters.
// It changes only what is seen; touches are up to the graphics.
class Hole : public GraphicEffect {
  COMPONENT(Hole, GraphicEffect)

 public:
  Ref<Image> shape;   // draws nothing itself; none or switched off: no hole

  Layer GetLayer() const override { return Layer::Whole; }
  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;
};
