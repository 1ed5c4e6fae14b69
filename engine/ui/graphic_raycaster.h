#pragma once

#include "engine/ui/canvas.h"

// Lets a canvas take touches. Switch it off (SetEnabled) and they fall through to what lies behind.
class GraphicRaycaster : public Component {
  COMPONENT(GraphicRaycaster, Component)
};
