#pragma once

#include "engine/base/base.h"

// What purchases brought, by transaction; also letters and gifts of teammates, which nobody can claim again. When two devices share an
// account, the further game replaces the other one whole, coins and all; what was bought on the device that lost is added to it, once.
class BoughtGoods {
 public:
  static void Keep(const std::string& transactionId, const std::function<void()>& grant);   // runs the grant and notes what it brought

  static void PassOn(const std::string& from, const std::string& to);   // what one account paid for belongs to the other; "" is nobody

  static std::string Data();                            // for the cloud; "" when nothing was bought
  static bool TakeOver(const std::string& cloudData);   // this device's game goes on: adds what others bought, and says whether there was any
  // The cloud's `game` has just replaced this device's: adds what only this device bought, but not to features without a field in `game`,
  // since those have kept theirs. Says whether there was any, too.
  static bool ReturnAfterPull(const std::string& cloudData, const ValueMap& game);
};
