#pragma once

// The screen of the VIP subscription.
class StateVipSubscription {
 public:
  static bool IsSubscribed(bool = false) { return false; }
};
