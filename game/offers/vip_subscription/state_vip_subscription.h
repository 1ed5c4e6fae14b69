#pragma once

// The screen of the VIP subscription.
class StateVipSubscription {
 public:
  static bool IsSubscribed(bool skip = false);   // skip: also while it is not offered
};
