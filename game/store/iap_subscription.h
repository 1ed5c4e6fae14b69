#pragma once

#include "engine/base/static.h"

namespace VormelLibs {

inline Static<bool> IAPFlag{false};   // the player confirmed a restore

// The subscription, as the store reports it.
class IAPSubscription {
 public:
  static void RestoreConfirm() {}          // after the player was asked
  static bool Verify() { return false; }   // whether one is active
};

}   // namespace VormelLibs
