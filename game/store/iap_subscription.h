#pragma once

#include "engine/base/base.h"

namespace VormelLibs {

inline Static<bool> IAPFlag{false};   // the player confirmed a restore

// The subscription, as the store reports it. Without a store nobody has one.
class IAPSubscription {
 public:
  static constexpr const char* NOAD_1WEEK = "1Week";
  static constexpr const char* NOAD_1MONTH = "1Month";
  static constexpr const char* NOAD_1YEAR = "1Year";
  inline static Static<Signal<>> OnPurchaseSubscription, OnSubscriptionExpired;

  static bool Verify() { return false; }   // whether one is active
  static void Restore();                   // the player asks for it
  static void RestoreConfirm();            // after the player was asked
  static void SetNewSubscriptionEndDate(const std::string& /*storeId*/) {}
  static bool IsSubscriptionExpired() { return true; }
  static TimeSpan GetRemainingTime(const std::string& /*key*/) { return {}; }
  static void ClearSubscriptionData() {}
};

}   // namespace VormelLibs
