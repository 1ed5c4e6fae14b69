/*
 * Asks the Amazon service for a bid and then starts the matching load on the IronSource adapter,
 * whether the bid succeeded or not. A successful bid is handed to the mediation as network data
 * before the load begins, so that order in the reply must stay. A counter for each kind of ad ties
 * replies to requests.
 */
#include "game/ads/mediation/aps_adapter.h"

#include "engine/scene/assets.h"
#include "game/ads/mediation/aps_remote_config.h"
#include "game/ads/mediation/iron_source_adapter.h"

void APSAdapter::AmazonInitialize() {
  auto& sdk = Service<AmazonPublisherServices>();
  sdk.Initialize(_ironSourceAdapter->Config().AmazonAppKey);
  sdk.UseGeoLocation(true);
  (void)sdk.IsLocationEnabled();
  sdk.SetMRAIDPolicy("CUSTOM");
  sdk.SetAdNetworkInfo("IRON_SOURCE");
  sdk.SetMRAIDSupportedVersions({"1.0", "2.0", "3.0"});
}

void APSAdapter::RequestAPSBanner() { Request(AmazonSlotKind::Banner, amazonBannerSlotId, 320, 50, &IronSourceAdapter::LoadBannerAd); }
void APSAdapter::RequestInterstitialAdsWithApsVideo() {
  Request(AmazonSlotKind::InterstitialVideo, amazonInterstitialVideoSlotId, 320, 480, &IronSourceAdapter::LoadInterstitialAd);
}
void APSAdapter::RequestRewardedAd() {
  Request(AmazonSlotKind::RewardedVideo, amazonRewardedVideoSlotId, 320, 480, &IronSourceAdapter::LoadRewardedAd);
}

void APSAdapter::Request(AmazonSlotKind kind, const std::string& slotId, int width, int height, void (IronSourceAdapter::*load)()) {
  const int number = ++newest[kind];
  Service<AmazonPublisherServices>()
      .RequestAd(kind, slotId, width, height)
      .Then(_ironSourceAdapter.TryGet(), [=, this](const Task<AmazonPublisherServices::Bid>& task) {
        // Two banner requests in a row get the numbers 1 and 2. The reply to 1 then finds 2 in
        // newest and is dropped, so one load follows, not two.
        if (number != newest[kind]) return;
        if (task.Succeeded()) Service<LevelPlaySdk>().SetNetworkData(task.Result().networkKey, task.Result().networkData);
        (_ironSourceAdapter.Get()->*load)();
      });
}

void APSAdapter::ReLoadAPS(const LevelPlayImpressionData& impressionData) {
  // Closes the banner's circle: an impression leads to a request, and its reply to LoadBannerAd.
  if (impressionData.adFormat == "banner" && APSRemoteConfig::UseAPS && !IronSourceAdapter::IsTablet()) RequestAPSBanner();
}
