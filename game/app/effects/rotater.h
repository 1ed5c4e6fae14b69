#pragma once

#include "engine/scene/component.h"

class Canvas;

// What must know when it comes below another canvas.
struct ICanvasUpdatable {
  virtual ~ICanvasUpdatable() = default;
  virtual void UpdateCanvas(const Ref<Canvas>& canvas) = 0;
};

// Turns its picture steadily while the canvas or the object it belongs to shows.
class Rotater : public Component, public ICanvasUpdatable {
  COMPONENT(Rotater, Component)

 public:
  void UpdateCanvas(const Ref<Canvas>& canvas) override { _canvas = canvas; }

 protected:
  void OnUpdate() override;

 private:
  float speed = 50;   // degrees a second
  Ref<Canvas> _canvas;
  Ref<Node> _parent;
  bool isWrongConfig = false;
};
