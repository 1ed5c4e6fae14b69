#pragma once

#include "game/app/effects/light_effect_no_loop.h"

class Canvas;

// A sparkle every few seconds while its screen shows: it needs to know the canvas or the node that tells.
class LightEffect : public SparkleBase {
  COMPONENT(LightEffect, SparkleBase)

 protected:
  void OnStart() override;
  void OnUpdate() override;
  virtual void Rest() { HideSize(); }
  virtual bool IsSeen() const;
  virtual void Sparkle();

 private:
  Ref<Canvas> _canvas;
  Ref<Node> _parent;
  float counter = 0;
};

namespace VormelLibs {

// The same by scale, always.
class LightEffect : public ::LightEffect {
  COMPONENT(LightEffect, ::LightEffect)

 public:
  LightEffect() { randomRange = 15; }

 protected:
  void Rest() override { GetNode()->SetLocalScale({}); }
  bool IsSeen() const override { return true; }
  void Sparkle() override;
};

}   // namespace VormelLibs
