#pragma once

#include "engine/base/static.h"

// The home button of the subscription.
class ButtonVipSubscription {
 public:
  inline static Static<bool> IsEnable{true};   // whether it is offered at all
};
