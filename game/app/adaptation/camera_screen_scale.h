#pragma once

#include "engine/render/camera.h"

// Lets a camera without perspective see its whole width on narrow screens, too.
class CameraScreenScale : public Component {
  COMPONENT(CameraScreenScale, Component)

 protected:
  void OnCreate() override;

 private:
  Ref<Camera> targetCamera;   // not set: that of its own node
};
