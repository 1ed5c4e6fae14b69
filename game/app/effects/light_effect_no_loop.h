#pragma once

#include "engine/scene/component.h"

// One sparkle near its place whenever it is asked for.
class LightEffectNoLoop : public Component {
  COMPONENT(LightEffectNoLoop, Component)

 public:
  void DoAnim();

 protected:
  void OnCreate() override;

 private:
  float randomRange = 50, minSize = 0.5f, maxSize = 1, duration = 0.7f;
  Vec2 restPosition, restSize;
};
