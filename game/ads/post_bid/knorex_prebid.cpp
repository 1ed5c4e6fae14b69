/*
 * Connects the Knorex SDK to the post-bid auction. Init configures the SDK, creates one handler
 * for each ad format and subscribes to the SDK's signals; bids are allowed once OnSdkInitialized
 * has run. Auction answers arrive with an ad unit id, by which HandlerOf finds the handler that
 * judges them. When an ad is displayed, its handler comes back to TrackPaidAdEvents to report what
 * it earned.
 */
#include "game/ads/post_bid/knorex_prebid.h"

#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/knorex_handlers.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/player/game_data.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(KnorexPrebid)

static bool IsTestMode() { return PostBidManager::I()->RemoteConfig().IsTestMode(Partner::Knorex); }

bool KnorexPrebid::IsOn(AdType adType) { return PostBidManager::I()->RemoteConfig().IsAdFormatEnabled(adType, Partner::Knorex); }

void KnorexPrebid::Init() {
  // Stops a second start while the first still waits for the SDK; OnSdkInitialized clears the
  // flag.
  if (_isInitializing) return;
  auto& sdk = Service<KnorexPrebidSdk>();
  const KnorexPrebidSetting& setting = PostBidManager::I()->Config().KnorexPrebidSetting;
  // The host and account are set before InitializeSdk, so that the SDK starts with them.
  sdk.SetServerHost(IsTestMode() ? setting.StagingHost : setting.ServerHost);
  sdk.SetAccountId(setting.AccountId());
  sdk.InitializeSdk();
  // Handlers are created once and kept, because each remembers whether its ad object already
  // exists in the SDK. They must exist before the signals below are connected, since HandlerOf and
  // RegisterEvents use them without a null check.
  if (!banner) {
    banner = New<KnorexPrebidBannerAdHandler>(this, AdType::Banner, setting.BannerAdUnitId());
    interstitial = New<KnorexFullScreenAdHandler>(this, AdType::Interstitial, setting.InterstitialAdUnitId());
    rewarded = New<KnorexFullScreenAdHandler>(this, AdType::Rewarded, setting.RewardedAdUnitId());
  }
  sdk.OnSdkInitializedEvent.Add(this, &KnorexPrebid::OnSdkInitialized);
  sdk.OnRequestSuccessEvent.Add(this, &KnorexPrebid::OnRequestSuccess);
  sdk.OnRequestFailedEvent.Add(this, &KnorexPrebid::OnRequestFailed);
  banner->RegisterEvents();
  interstitial->RegisterEvents();
  rewarded->RegisterEvents();
  _isInitializing = true;
}

void KnorexPrebid::OnSdkInitialized() {
  auto& sdk = Service<KnorexPrebidSdk>();
  // From here on CheckCanUsePostBid can return true; until then each request is answered with -1.
  _isInitialized = true;
  sdk.EnableFacebookNetwork();
  if (IsTestMode()) sdk.AddTestDevice("03da9d83-6c97-2257-e7f6-78adb84262b5");
  sdk.InitializeRenderers();
  _isInitializing = false;
}

// Should two formats share an ad unit id, the first in the order banner, interstitial, rewarded
// gets the answer.
Shared<KnorexPrebidAdHandler> KnorexPrebid::HandlerOf(const std::string& adUnitId) const {
  for (const Shared<KnorexPrebidAdHandler>& handler :
       {Shared<KnorexPrebidAdHandler>(banner), Shared<KnorexPrebidAdHandler>(interstitial), Shared<KnorexPrebidAdHandler>(rewarded)})
    if (handler->AdUnitId == adUnitId) return handler;
  return nullptr;
}
void KnorexPrebid::OnRequestSuccess(std::string adUnitId, KnorexAuctionResult result) {
  // An answer for an unknown ad unit is dropped without touching a price.
  if (const auto handler = HandlerOf(adUnitId)) handler->OnRequestSuccess(result);
}
void KnorexPrebid::OnRequestFailed(std::string adUnitId, std::string) {
  if (const auto handler = HandlerOf(adUnitId)) handler->OnRequestFailed();
}

// The banner handler is null until Init has run, and the answer is then false.
bool KnorexPrebid::ShowBannerAds() { return banner && banner->ShowBannerAds(); }
bool KnorexPrebid::HideBannerAds() { return banner && banner->HideBannerAds(); }

Shared<IAdHandler> KnorexPrebid::GetAdHandler(AdType adType) const {
  switch (adType) {
    case AdType::Rewarded: return rewarded;
    case AdType::Interstitial: return interstitial;
    case AdType::Banner: return banner;
  }
  return nullptr;
}

void KnorexPrebid::TrackPaidAdEvents(AdType adType, const KnorexAuctionResult& ad) {
  const std::string format = GetFormatPaidAdsName(adType);
  // Built once because two events below send the same set. PriceValue is the amount reported as
  // revenue; the other two prices go along for the record.
  const ValueMap parameters{{"mediation_type", GetTrackingName()},
                            {"ad_format", format},
                            {"bid_id", ad.BidID},
                            {"ad_network", ad.DemandSource},
                            {"value", ad.PriceValue},
                            {"price_cpm", ad.PriceCPM},
                            {"price", ad.Price},
                            {"currency", "USD"},
                            {"param_coin", GameData::GetCoin()},
                            {"location", GetAdPlacement(adType)}};
  EventLogger::TrackEvent("ad_revenue_sdk", parameters);
  EventLogger::TrackEvent("ad_revenue_addition_2", parameters);
  EventLogger::TrackEvent("ad_impression", {{"ad_platform", GetTrackingName()},
                                            {"ad_source", ad.DemandSource},
                                            {"ad_unit_name", ""},
                                            {"ad_format", format},
                                            {"currency", "USD"},
                                            {"value", ad.PriceValue},
                                            {"price_cpm", ad.PriceCPM},
                                            {"price", ad.Price}});
  TrackRevenue(adType, ad.PriceValue, "knx_prebid");
}

}   // namespace KvtSDK::PostBidSDK
