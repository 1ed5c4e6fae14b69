/*
 * Declares the auction partner for Knorex, which owns a handler for each ad format and hands them
 * out by type. Its price getters feed the comparison in PostBidManager, and its two flags follow
 * the SDK's start.
 */
#pragma once

#include "game/ads/post_bid/post_bid_partner.h"
#include "services/knorex_prebid/knorex_prebid_sdk.h"

namespace KvtSDK::PostBidSDK {

class KnorexFullScreenAdHandler;
class KnorexPrebidBannerAdHandler;

// Knorex asks a prebid server. Whether its ad pays more than the mediation's is found out here, after the answer.
class KnorexPrebid : public PostBidPartner {
  COMPONENT(KnorexPrebid, PostBidPartner)

 public:
  void Init() override;
  // A format switched off reports -1 and not 0, because PostBidManager waits for a partner whose
  // price is 0.
  double GetCurrentInterPrice() override { return IsOn(AdType::Interstitial) ? currentInterPrice : -1; }
  double GetCurrentRvPrice() override { return IsOn(AdType::Rewarded) ? currentRvPrice : -1; }
  double GetCurrentBanPrice() override { return IsOn(AdType::Banner) ? currentBanPrice : -1; }
  std::string GetTrackingName() override { return "pb_knx_prebid"; }
  bool CheckCanUsePostBid(AdType adType) override { return _isInitialized && IsOn(adType); }

  bool ShowBannerAds() override;
  bool HideBannerAds() override;

  Shared<IAdHandler> GetAdHandler(AdType adType) const override;
  void TrackPaidAdEvents(AdType adType, const KnorexAuctionResult& adInfo);

 private:
  static bool IsOn(AdType adType);
  void OnSdkInitialized();
  void OnRequestSuccess(std::string adUnitId, KnorexAuctionResult result);
  void OnRequestFailed(std::string adUnitId, std::string error);
  Shared<class KnorexPrebidAdHandler> HandlerOf(const std::string& adUnitId) const;   // or none

  bool _isInitialized = false, _isInitializing = false;
  // Null until Init creates them, so GetAdHandler can return null before that.
  Shared<KnorexFullScreenAdHandler> interstitial, rewarded;
  Shared<KnorexPrebidBannerAdHandler> banner;
};

}   // namespace KvtSDK::PostBidSDK
