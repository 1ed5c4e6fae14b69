#pragma once

namespace Features::VipSubscription {

// What VIPs get every day.
class VipSubscriptionUtilities {
 public:
  static int GetRemainingFreeContinue() { return 0; }   // after a lost level
  static void UseFreeContinue() {}
};

}   // namespace Features::VipSubscription
