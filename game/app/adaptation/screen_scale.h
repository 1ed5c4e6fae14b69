#pragma once

#include "game/core/singletons.h"

// Shrinks the toys around home on screens that are narrower than 9:16, and moves the camera along.
class ScreenScale : public SceneSingleton<ScreenScale> {
  COMPONENT(ScreenScale, Component)

 public:
  inline static Static<float> _ratioScale{1.0f};

  static float ScreenRatio();   // how wide the screen is beside one of 9:16, at most 1
  static bool IsTablet();

 protected:
  void OnCreate() override;
};
