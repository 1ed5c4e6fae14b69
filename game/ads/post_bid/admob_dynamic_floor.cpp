/*
 * Connects AdMob to the auction among ad partners. Init starts the SDK and makes one handler for
 * each kind of ad; requests and shows then go through these handlers. They call FloorOf to turn
 * the bid to beat into request extras, and report through TrackPaidAdEvents when AdMob tells what
 * a showing paid. Until the SDK has started, CheckCanUsePostBid refuses, and so do requests that
 * ask it first.
 */
#include "game/ads/post_bid/admob_dynamic_floor.h"

#include "game/ads/post_bid/admob_handlers.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/app/ip_detector.h"
#include "services/appsflyer/appsflyer_sdk.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(AdmobDynamicFloor)

void AdmobDynamicFloor::Init() {
  auto& sdk = Service<GoogleMobileAds>();
  sdk.SetiOSAppPauseOnBackground(true);
  sdk.RaiseAdEventsOnMainThread(true);
  // The answer comes later; a failed start leaves the flag false and the partner out of the
  // auction.
  sdk.Initialize().Then(this, [](const Task<>& task) { _isInitialized = task.Succeeded(); });
  auto& remote = PostBidManager::I()->RemoteConfig();
  if (remote.IsTestMode(Partner::Admob)) sdk.SetRequestConfiguration({"74EC42250EC155C7127CC2C4E9A06203", "f930e8a5c4edb558dc0559cdddf901be"});
  PostBidManager::I()->Config().AdmobDynamicFloorSetting.UseAdmobDynamicFloor = remote.IsAdmobDynamicFloorEnabled();
  // Init can run again while the handlers hold loaded ads, so they are made once; the settings
  // above are read anew.
  if (!banner) {
    banner = New<AdmobBannerAdHandler>(this);
    interstitial = New<AdmobInterstitialAdHandler>(this);
    rewarded = New<AdmobRewardedAdHandler>(this);
  }
  interstitial->UpdateKeyAdIndex();
}

bool AdmobDynamicFloor::CheckCanUsePostBid(AdType adType) {
  return PostBidManager::I()->RemoteConfig().IsAdFormatEnabled(adType, Partner::Admob) && _isInitialized;
}

void AdmobDynamicFloor::RequestBannerAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) {
  if (banner)
    banner->RequestAds(std::move(callback), bidValue, modifyBid, partner);
  else if (callback)
    callback(nullptr);
}
bool AdmobDynamicFloor::ShowBannerAds() { return banner && banner->ShowBannerAds(); }
// No banner counts as hidden, so the caller gets true.
bool AdmobDynamicFloor::HideBannerAds() { return !banner || banner->HideBannerAds(); }

Shared<IAdHandler> AdmobDynamicFloor::GetAdHandler(AdType adType) const {
  switch (adType) {
    case AdType::Rewarded: return rewarded;
    case AdType::Interstitial: return interstitial;
    case AdType::Banner: return banner;
  }
  return nullptr;
}

std::optional<Map<std::string, std::string>> AdmobDynamicFloor::FloorOf(AdType adType, double bidValue, bool modifyBid) {
  if (bidValue <= 0) return Map<std::string, std::string>{{"rusd", "0"}};
  auto& remote = PostBidManager::I()->RemoteConfig();
  // The bid is for one showing and the floor for a thousand, sent in cents: 0.002 becomes 2, with
  // a multiplier of 1.1 and 0.1 added 2.3, and goes out as "230".
  double floor = bidValue * 1000;
  if (modifyBid) floor = floor * remote.GetMultiplyValue(adType) + remote.GetAddValue(adType);
  const float cents = std::nearbyint(static_cast<float>(floor * 100));   // halves to the even neighbour
  // A bid of 0.000004 gives 0.4 cents, which rounds to 0, so there is no floor and the caller
  // sends no request. Overflow to infinity ends here too.
  if (!std::isfinite(cents) || cents < 1) return {};
  return Map<std::string, std::string>{{"rusd", ToText(cents, "0")}};
}

void AdmobDynamicFloor::TrackPaidAdEvents(const AdMobValue& value, const std::string& adUnit, AdType adType, const std::string& adSource) {
  const std::string format = GetFormatPaidAdsName(adType);
  // Values come in millionths of the currency: 2500 is 0.0025.
  const double revenue = static_cast<float>(static_cast<double>(value.Value) / 1e6);
  const ValueMap parameters{{"mediation_type", GetTrackingName()}, {"ad_format", format},    {"precision", value.Precision},
                            {"valuemicros", value.Value},          {"ad_network", adSource}, {"value", revenue},
                            {"currency", value.CurrencyCode}};
  // The mediation's ad for the same format goes along when there is one; banners carry neither it
  // nor a location.
  if (adType != AdType::Banner) {
    parameters.Set("location", GetAdPlacement(adType));
    if (const auto& mediationAd = PostBidManager::I()->AdInfoOf(adType)) {
      parameters.Set("postbid_ad_network", mediationAd->adNetwork);
      parameters.Set("postbid_value", mediationAd->revenue.value_or(0));
    }
  }
  EventLogger::TrackEvent("ad_revenue_sdk", parameters);
  EventLogger::TrackEvent("ad_revenue_addition_2", parameters);
  EventLogger::TrackEvent("ad_impression", {{"ad_platform", GetTrackingName()},
                                            {"ad_source", adSource},
                                            {"ad_unit_name", adUnit},
                                            {"ad_format", format},
                                            {"currency", value.CurrencyCode},
                                            {"value", revenue}});

  const AppsflyerEventLogger::Texts extra{{"ad_unit", adUnit}, {"ad_type", format}};
  const auto place = IPDetector::Instance();
  if (place && !place->GetCountryCode().empty()) extra.Set("country", place->GetCountryCode());
  extra.Set("af_quantity", "1");
  EventLogger::TrackROI360AF(extra, revenue, adSource, value.CurrencyCode, AppsFlyerMediationNetwork::GoogleAdMob);
}

}   // namespace KvtSDK::PostBidSDK
