/*
 * Reports purchases, special offers and named values along different ways: through the hub, to the
 * limited back ends, or to Firebase without the hub. TrackIAPAppsflyer sends two limited events
 * and then calls InAppPurchaseEvent; it does so only when ShouldTrackIAP was set beforehand.
 */
#include "engine/device/device.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/tracking_manager.h"
#include "services/firebase_analytics/firebase_analytics_sdk.h"
#include "services/purchasing/purchased_product.h"

void TrackingManager::TrackIAPPurchase(const std::string& packageId, const std::string& receipt, bool, const std::string& location) {
  const ValueMap parameters = {{"packageId", packageId}};
  if (!receipt.empty()) parameters.Set("receipt", receipt);
  parameters.Set("location", location);
  Log::Info(receipt.empty() ? "Receipt not found" : "Receipt found");   // its text proves the purchase to whoever has it
  TrackEvent("IAP_SUCCESS", parameters);
}

void TrackingManager::TrackIAPAppsflyer(const PurchasedProduct& e) {
  // Reading the flag also clears it, so one setting lets one purchase through; a second call
  // returns here until the flag is set again.
  if (!std::exchange(ShouldTrackIAP.Get(), false)) return;
  const std::string& currency = e.metadata.isoCurrencyCode;
  const std::string revenue = ToText(e.metadata.localizedPrice);
  TrackLimitedEvent("af_purchase", {{"af_currency", currency}, {"af_revenue", revenue}, {"af_quantity", "1"}});
  Log::Info(Format("TrackIAPAppsflyer: currencyCode: {0}, revenue: {1}", currency, revenue));
  TrackLimitedEvent("x_purchase", ValueMap());
  InAppPurchaseEvent(e);
}

void TrackingManager::InAppPurchaseEvent(const PurchasedProduct& e) {
  // Clamped before the cast, as converting a double outside int's range is undefined. The cast
  // drops the fraction: 4.99 becomes 4.
  const int price = static_cast<int>(std::clamp(e.metadata.localizedPrice, double(INT_MIN), double(INT_MAX)));
  EventRoutes::Firebase("iap_sdk", {{"product_id", Device::Facts().appId + "." + e.definition.id},
                                    {"product_name", e.definition.id},
                                    {"price", price},
                                    {"value", price},
                                    {"currency", e.metadata.isoCurrencyCode},
                                    {"quantity", 1}});
}

void TrackingManager::TrackingLTV(const std::string& name, double value) {
  Service<FirebaseAnalyticsSdk>().LogEvent(name, {{"ltv", value}});
  // This one name also goes to the limited back ends, as a purchase in USD.
  if (name == "ltv_d7") TrackLimitedEvent("af_purchase", {{"af_currency", "USD"}, {"af_revenue", ToText(value)}, {"af_quantity", "1"}});
}

void TrackingManager::TrackBuySpecialOffer(bool isFullScreen, const std::string& offerType) {
  // GEMS in full screen gives the event BUY_SPECIAL_FULLSCREEN_GEMS with the offer_type
  // FULLSCREEN_GEMS.
  const std::string offer = (isFullScreen ? "FULLSCREEN_" : "NORMAL_") + offerType;
  TrackEvent("BUY_SPECIAL_" + offer, "offer_type", offer);
}
