#pragma once

#include "engine/ui/graphic.h"

// Changes how the graphic on its node is drawn. Of several the first running one counts.
class GraphicEffect : public Component {
  COMPONENT(GraphicEffect, Component)

 public:
  // Draw the graphic as often and wherever it pleases you; `paint` is how it would look by itself.
  virtual void Draw(const Graphic& graphic, gpu::Painter& painter, const gpu::Paint& paint) const;

 protected:
  void OnCreate() override;
};
