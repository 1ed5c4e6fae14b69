#pragma once

#include "game/ads/post_bid/post_bid_partner.h"
#include "services/google_mobile_ads/google_mobile_ads.h"

namespace KvtSDK::PostBidSDK {

class AdmobFullScreenAdHandler;
class AdmobBannerAdHandler;

// AdMob, the last one asked in the auction: with the best bid as its floor. What it has loaded is shown first.
class AdmobDynamicFloor : public PostBidPartner {
  COMPONENT(AdmobDynamicFloor, PostBidPartner)

 public:
  void Init() override;
  std::string GetTrackingName() override { return "pb_admob_DF"; }
  bool CheckCanUsePostBid(AdType adType) override;
  bool SdkReady() const { return _isInitialized; }

  void ClearRequestRewardedAds() override { SetCurrentPrice(AdType::Rewarded, 0); }
  void ClearRequestInterstitialAds() override { SetCurrentPrice(AdType::Interstitial, 0); }
  void RequestBannerAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  bool ShowBannerAds() override;
  bool HideBannerAds() override;

  Shared<IAdHandler> GetAdHandler(AdType adType) const override;
  void TrackPaidAdEvents(const AdMobValue& value, const std::string& adUnit, AdType adType, const std::string& adSource);

  // What a request says of its floor; none when it would be less than a cent for a thousand showings.
  static std::optional<Map<std::string, std::string>> FloorOf(AdType adType, double bidValue, bool modifyBid);

 private:
  inline static Static<bool> _isInitialized{false};
  Shared<AdmobFullScreenAdHandler> interstitial, rewarded;
  Shared<AdmobBannerAdHandler> banner;
};

}   // namespace KvtSDK::PostBidSDK
