#pragma once

#include "engine/scene/component.h"

class Canvas;

// Turns its picture steadily while the canvas or the object it belongs to shows.
class Rotater : public Component {
  COMPONENT(Rotater, Component)

 protected:
  void OnUpdate() override;

 private:
  float speed = 50;   // degrees a second
  Ref<Canvas> _canvas;
  Ref<Node> _parent;
  bool isWrongConfig = false;
};
