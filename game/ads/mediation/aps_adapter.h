#pragma once

#include "services/amazon_publisher/amazon_publisher_services.h"

class IronSourceAdapter;
struct LevelPlayImpressionData;

// Asks for a bid before the mediation loads an ad, so that it competes there. Without one the load goes ahead all the same.
class APSAdapter {
 public:
  static constexpr const char* amazonBannerSlotId = "f8f7a7ca-fcac-912f-0221-a94490b4a4d4";
  static constexpr const char* amazonInterstitialVideoSlotId = "a9d5a65a-62db-8500-09f3-185bb8166982";
  static constexpr const char* amazonRewardedVideoSlotId = "ca666d4c-19a8-1c3e-a1c4-107be70bd569";

  explicit APSAdapter(Ref<IronSourceAdapter> adapter) : _ironSourceAdapter(adapter) {}
  void AmazonInitialize();
  void RequestAPSBanner();
  void RequestInterstitialAdsWithApsVideo();
  void RequestRewardedAd();
  void ReLoadAPS(const LevelPlayImpressionData& impressionData);   // a banner was seen: the next one, please

 private:
  void Request(AmazonSlotKind kind, const std::string& slotId, int width, int height, void (IronSourceAdapter::*load)());

  const Ref<IronSourceAdapter> _ironSourceAdapter;
  std::map<AmazonSlotKind, int> newest;   // a new request of a kind replaces the one before
};
