#pragma once

#include "services/purchasing/purchasing.h"

namespace VormelLibs {

inline Static<bool> IAPFlag{false};   // the player confirmed a restore

// The subscription, as the store reports it. What is kept of it answers while there is no store.
class IAPSubscription {
 public:
  static constexpr const char* NOAD_1WEEK = "1Week";
  static constexpr const char* NOAD_1MONTH = "1Month";
  static constexpr const char* NOAD_1YEAR = "1Year";
  inline static Static<Signal<>> OnPurchaseSubscription, OnSubscriptionExpired;

  static bool Verify();   // whether one runs
  static void SetNewSubscriptionEndDate(const std::string& storeId);
  static void SetSubscriptionEndDate(DateTime endDate, const std::string& productId);
  static bool IsSubscriptionExpired();
  static TimeSpan GetRemainingTime(const std::string& key) { return GetTimeDifference(key); }
  static TimeSpan GetTimeDifference(const std::string& key);
  static DateTime GetCurrentTime();
  static DateTime GetExpiredDate(const SubscriptionInfo& info);
  static void ClearSubscriptionData();
  static bool AnyPurchasedProduct(const std::vector<ProductType>& types);

  static void Restore();          // the player asks for it
  static void RestoreConfirm();   // after the player was asked
  static void OnTransactionsRestored(bool success, const std::string& message);
  static void OnTransactionsRestoredConfirm(bool success, const std::string& message);

 private:
  static void RestoreOnPlatform(const std::string& unsupported, Action<bool, std::string> restored);
  static void Report(const Signal<>& hook, const char* name);
};

}   // namespace VormelLibs
