/*
 * Decides whether a subscription is running and remembers its end date under one saved key per
 * tier. Verify asks the store's products when the shop exists and falls back on the saved dates
 * when it does not. Restoring goes through the platform and ends in a handler that reports the
 * outcome on RestorePanel. The hooks OnPurchaseSubscription and OnSubscriptionExpired must be set
 * before these paths reach them, since Report throws otherwise.
 */
#include "game/store/iap_subscription.h"

#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/app/popups/confirm_panel.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_message.h"
#include "game/store/restore_panel.h"

namespace VormelLibs {

namespace {

// The order week, month, year must match StoreIds, because SetSubscriptionEndDate pairs the two by
// position.
constexpr const char* kTiers[] = {IAPSubscription::NOAD_1WEEK, IAPSubscription::NOAD_1MONTH, IAPSubscription::NOAD_1YEAR};

std::array<std::string, 3> StoreIds() {
  return {IAPConstant::KeySubscription1Week(), IAPConstant::KeySubscription1Month(), IAPConstant::KeySubscription1Year()};
}

void KeepRecord(const SubscriptionInfo& info, const std::string& receipt) {
  VipSubscriptionData::Instance()->UpdateNewSubscription(info.purchaseDate, info.expireDate, receipt, false);
}

// The overlay goes by itself before a slow answer comes.
void Tell(const std::string& answer) {
  if (!RestorePanel::IsStarted()) RestorePanel::Show(answer, true);
  RestorePanel::Hide(answer);
}

bool HasShop() { return IAPManager::I() && IAPManager::I()->IsInitialized(); }

}   // namespace

// Throws when nobody has set the hook, so whatever a caller does after Report is skipped in that
// case.
void IAPSubscription::Report(const Signal<>& hook, const char* name) {
  if (!hook) throw std::logic_error(std::string(name) + " must be set if you need to use subscription");
  hook.Raise();
}

// With a shop that is not yet initialized it returns false and leaves the saved dates alone. With
// a ready shop it looks at all products, saves the end of each running subscription, and clears
// the saved dates when none is running.
bool IAPSubscription::Verify() {
  IAPUtilities::DebugLog("Verifying Subscription");
  if (!IAPManager::I()) {
    IAPUtilities::DebugLog("Start check local subscription");
    return !IsSubscriptionExpired();
  }
  if (!IAPManager::I()->IsInitialized()) return false;
  bool isLive = false;
  for (const auto& product : Service<Purchasing>().Products()) {
    if (!product->HasReceipt() || product->definition.type != ProductType::Subscription) continue;
    if (Service<Purchasing>().GetPurchaseState(product->definition.id) == PurchaseState::Pending) continue;   // ordered, but not paid
    const SubscriptionInfo info = Service<Purchasing>().GetSubscriptionInfo(product->definition.id);
    // The store's own end date decides; the date worked out from the tier appears only in the log
    // line.
    const TimeSpan remaining = info.expireDate - GetCurrentTime();
    IAPUtilities::DebugLog(Format("{0}: bought {1}, ends {2}, by its tier {3}; renews {4}, cancelled {5}, trial {6}; {7} seconds left",
                                  info.productId, info.purchaseDate.ToText(), info.expireDate.ToText(), GetExpiredDate(info).ToText(),
                                  info.isAutoRenewing, info.isCancelled, info.isFreeTrial, remaining.TotalSeconds()));
    // Ending exactly now counts as ended, as it does in IsSubscriptionExpired.
    if (remaining <= TimeSpan()) continue;
    Report(OnPurchaseSubscription, "OnPurchaseSubscription");
    SetSubscriptionEndDate(info.expireDate, info.productId);
    KeepRecord(info, product->receipt);
    isLive = true;
  }
  IAPUtilities::DebugLog(isLive ? "You have subscription" : "You dont have any subscription");
  if (!isLive) ClearSubscriptionData();
  return isLive;
}

// Stops at the first subscription with this store id that has a receipt. The date is saved before
// the hook is raised, so listeners can already read it.
void IAPSubscription::SetNewSubscriptionEndDate(const std::string& storeId) {
  if (!HasShop()) return;
  for (const auto& product : Service<Purchasing>().Products()) {
    if (product->definition.storeSpecificId != storeId || product->definition.type != ProductType::Subscription) continue;
    if (!product->HasReceipt()) {
      IAPUtilities::DebugLog("The product should have a valid receipt");
      continue;
    }
    const SubscriptionInfo info = Service<Purchasing>().GetSubscriptionInfo(product->definition.id);
    KeepRecord(info, product->receipt);
    SetSubscriptionEndDate(info.expireDate, info.productId);
    return Report(OnPurchaseSubscription, "OnPurchaseSubscription");
  }
}

void IAPSubscription::SetSubscriptionEndDate(DateTime endDate, const std::string& productId) {
  ConfirmPanel::ResetCountNo();
  Log::Info("SetSubscriptionEndDate: " + endDate.ToText());
  const auto ids = StoreIds();
  // The month's id sits at position 1, so its date goes under NOAD_1MONTH. A product outside the
  // three tiers saves nothing.
  for (size_t i = 0; i < ids.size(); i++)
    if (ids[i] == productId) return Store::SetText(kTiers[i], endDate.ToBinaryText());
}

// One tier with time left is enough to count as subscribed.
bool IAPSubscription::IsSubscriptionExpired() {
  return std::none_of(std::begin(kTiers), std::end(kTiers), [](const char* key) { return GetTimeDifference(key) > TimeSpan(); });
}

TimeSpan IAPSubscription::GetTimeDifference(const std::string& key) {
  const auto end = DateTime::FromBinaryText(Store::GetText(key));
  // A missing or unreadable date gives zero time left, which IsSubscriptionExpired takes as ended.
  return end ? *end - GetCurrentTime() : TimeSpan();
}

DateTime IAPSubscription::GetCurrentTime() { return Time::UtcNow(); }

// Bought on 1 March, the tiers end on 8 March, 1 April and 1 March of the next year. An unknown
// product gives the earliest date there is.
DateTime IAPSubscription::GetExpiredDate(const SubscriptionInfo& info) {
  const auto ids = StoreIds();
  if (info.productId == ids[0]) return info.purchaseDate.AddDays(7);
  if (info.productId == ids[1]) return info.purchaseDate.AddMonths(1);
  if (info.productId == ids[2]) return info.purchaseDate.AddMonths(12);
  return DateTime::kMin;
}

void IAPSubscription::ClearSubscriptionData() {
  for (const char* key : kTiers) Store::Delete(key);
}

// A receipt of a wanted type is enough; end dates are not looked at here. Without a ready shop the
// answer is false.
bool IAPSubscription::AnyPurchasedProduct(const std::vector<ProductType>& types) {
  if (!HasShop()) return false;
  const auto products = Service<Purchasing>().Products();
  return std::any_of(products.begin(), products.end(), [&](const auto& product) {
    return product->HasReceipt() && std::find(types.begin(), types.end(), product->definition.type) != types.end();
  });
}

// ---------------------------------------------------------------- restoring

void IAPSubscription::RestoreOnPlatform(const std::string& unsupported, Action<bool, std::string> restored) {
  if (Device::Facts().platform != Platform::iOS) {
    IAPUtilities::DebugLog(ToText(Device::Facts().platform) + unsupported);
    return RestorePanel::Hide(IAPMessage::NOT_SUPPORTED_PLATFORM);
  }
  Service<Purchasing>().RestoreTransactions().Then([restored](const Task<>& answer) { restored(answer.Succeeded(), answer.Error()); });
}

void IAPSubscription::Restore() {
  IAPUtilities::DebugLog("Restore subscription: ProductType.NonConsumable, ProductType.Subscription");
  RestoreOnPlatform(" is not a supported platform for the restore button", &IAPSubscription::OnTransactionsRestored);
}

void IAPSubscription::OnTransactionsRestored(bool success, const std::string& message) {
  Log::Info(Format("OnTransactionsRestored success: {0}, message: {1}", success, message));
  // A restore can succeed and still bring back nothing, so the two outcomes get different
  // messages.
  if (!success)
    Tell(IAPMessage::FAIL_RESTORE);
  else
    Tell(AnyPurchasedProduct({ProductType::NonConsumable, ProductType::Subscription}) ? IAPMessage::RESTORE_SUCCESS : IAPMessage::NOTHING_TO_RESTORE);
  Log::Info("Transactions restored: " + ToText(success));
}

void IAPSubscription::RestoreConfirm() {
  IAPUtilities::DebugLog("Restore subscription: ProductType.Subscription");
  RestoreOnPlatform(" is not a supported platform for the Codeless IAP restore button", &IAPSubscription::OnTransactionsRestoredConfirm);
}

void IAPSubscription::OnTransactionsRestoredConfirm(bool success, const std::string& message) {
  Log::Info(Format("OnTransactionsRestoredConfirm success: {0}, message: {1}", success, message));
  // A failed restore says nothing about the subscription, so the saved dates stay as they are.
  if (!success) return Tell(IAPMessage::SUBSCRIPTION_VERIFY_FAIL);
  if (AnyPurchasedProduct({ProductType::Subscription})) return Tell(IAPMessage::SUBSCRIPTION_VERIFY_SUCCESS);
  // The dates are cleared before the hook is raised, so a listener that asks IsSubscriptionExpired
  // already gets true.
  ClearSubscriptionData();
  Report(OnSubscriptionExpired, "OnSubscriptionExpired");
  Tell(IAPMessage::SUBSCRIPTION_NOTHING_TO_VERIFY);
}

}   // namespace VormelLibs
