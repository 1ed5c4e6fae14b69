#pragma once

#include "engine/scene/component.h"

namespace MetaLayer::MissionPass {

// Hands the key of a pass to its manager and to all its screens: those below it, and others that it is told of.
class MissionPassEvenConfigKey : public Component {
  COMPONENT(MissionPassEvenConfigKey, Component)

 public:
  void UpdateKey(const std::string& eventConfigKey);

 private:
  std::vector<Ref<Component>> customComponents;
};

}   // namespace MetaLayer::MissionPass
