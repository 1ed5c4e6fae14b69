#pragma once

#include "engine/scene/component.h"

namespace VormelLibs {

// What the shop calls when the weekly subscription was bought.
class SubscriptionCallback : public Component {
  COMPONENT(SubscriptionCallback, Component)

 public:
  void OnBoughtWeek();
};

}   // namespace VormelLibs
