#pragma once

#include "engine/scene/component.h"

class Camera;

// Keeps the bar of boosters at the height of a point beside the board.
class ButtonBoosterReposition : public Component {
  COMPONENT(ButtonBoosterReposition, Component)

 public:
  void OnUpdateUI();
  static Vec2 WorldToCanvasPosition(const Ref<Node>& canvas, const Ref<Camera>& camera, Vec3 point);

 private:
  Ref<Node> RectBooster, ParentTransform, WorldTransformBooster;
};
