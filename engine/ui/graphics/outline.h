#pragma once

#include "engine/ui/graphics/graphic_effect.h"

// A line of one colour around the graphic's shape.
class Outline : public GraphicEffect {
  COMPONENT(Outline, GraphicEffect)

 public:
  ::Colour colour = ::Colour::Hex(0x4A2A5E);
  float width = 5;

  // Where copies of a shape stand that together reach `width` beyond it.
  template <class F>
  static void EachPlace(float width, F&& draw) {
    for (int i = 0; i < 16 && width > 0; i++) {
      const float angle = static_cast<float>(i) * kPi / 8;
      draw(Vec2{std::cos(angle), std::sin(angle)} * width);
    }
  }

  Layer GetLayer() const override { return Layer::Edge; }
  float Reach() const override { return width; }
  void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const override;
};
