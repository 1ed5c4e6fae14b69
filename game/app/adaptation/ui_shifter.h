#pragma once

#include "engine/scene/component.h"

// Lowers what would lie under a notch, and everything a little on screens without one.
class UIShifter : public Component {
  COMPONENT(UIShifter, Component)

 protected:
  void OnStart() override;

 private:
  std::vector<Ref<Node>> uiNeedShift;
};
