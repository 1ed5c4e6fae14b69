#pragma once

namespace VormelLibs {

// The subscription, as the store reports it.
class IAPSubscription {
 public:
  static bool Verify() { return false; }   // whether one is active
};

}   // namespace VormelLibs
