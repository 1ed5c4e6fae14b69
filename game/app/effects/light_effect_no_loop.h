#pragma once

#include "engine/scene/component.h"

// Sparkles: each grows and shrinks again at a random spot near its place, also while the game is paused.
class SparkleBase : public Component {
  COMPONENT(SparkleBase, Component)

 protected:
  void TakeRest();   // the place and size it has now
  void HideSize() const;

  float loopTime = 2, randomRange = 50, minSize = 0.5f, maxSize = 1, duration = 0.7f;
  Vec2 restPosition, restSize;
};

// Whenever it is asked to.
class LightEffectNoLoop : public SparkleBase {
  COMPONENT(LightEffectNoLoop, SparkleBase)

 public:
  void DoAnim();

 protected:
  void OnCreate() override { TakeRest(); }
};
