#pragma once

#include "engine/scene/component.h"

// What lies below its node shows, and takes touches, only inside the node's rectangle; with an image beside it only where the
// image's picture is.
class Mask : public Component {
  COMPONENT(Mask, Component)

 public:
  bool showsGraphic = true;   // the image itself
};
