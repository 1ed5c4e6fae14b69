#pragma once

// What a subscription gives. Nobody can subscribe yet.
class VipSubscriptionManager {
 public:
  static bool CheckAutoShowPopupRenewNotification(bool /*isRenew*/) { return false; }   // opens the notice if it is due
};
