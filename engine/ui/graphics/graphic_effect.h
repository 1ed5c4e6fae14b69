#pragma once

#include "engine/ui/graphics/graphic.h"

// Changes how the graphic on its node is drawn. Several lie around each other, whatever their order on the node.
class GraphicEffect : public Component {
  COMPONENT(GraphicEffect, Component)

 public:
  enum class Layer { Face, Edge, Back, Whole };   // what it changes, from the inside out
  virtual Layer GetLayer() const { return Layer::Face; }
  virtual float Reach() const { return 0; }   // how far it draws beyond the graphic's shape

  // graphic.DrawInside(*this, ...) draws what lies inside this effect, as often and wherever it pleases you, also with an own shader
  // (painter.SetEffect, of which the innermost counts) or as another mesh; graphic.Draw(...) the bare graphic. `paint` is how it would look by
  // itself.
  virtual void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const;

 protected:
  void OnCreate() override;
};
