/*
 * Declares the partner that lets BidMachine bid against the mediation's ad. Its prices and
 * handlers, one for each kind of ad, feed the auction, and remote settings can switch each kind
 * off.
 */
#pragma once

#include "game/ads/post_bid/post_bid_partner.h"
#include "services/bid_machine/bid_machine_sdk.h"

namespace KvtSDK::PostBidSDK {

class BidMachineFullScreenAdHandler;
class BidMachineBannerAdHandler;

// BidMachine runs an auction of its own for each kind of ad, with a floor made of what the mediation's ad pays.
class BidMachineDirect : public PostBidPartner {
  COMPONENT(BidMachineDirect, PostBidPartner)

 public:
  static constexpr const char* BidFromPartner = "mediation";

  void Init() override;
  // A format that is switched off reports -1, below the 0 of a cleared price, so the two can be
  // told apart. The stored price isn't touched.
  double GetCurrentInterPrice() override { return IsOn(AdType::Interstitial) ? currentInterPrice : -1; }
  double GetCurrentRvPrice() override { return IsOn(AdType::Rewarded) ? currentRvPrice : -1; }
  double GetCurrentBanPrice() override { return IsOn(AdType::Banner) ? currentBanPrice : -1; }
  std::string GetTrackingName() override { return "pb_bm_pdb"; }
  bool CheckCanUsePostBid(AdType adType) override;

  // Clearing a request sets its price to 0; the handler and the ad it holds aren't touched here.
  void ClearRequestRewardedAds() override { SetCurrentPrice(AdType::Rewarded, 0); }
  void ClearRequestInterstitialAds() override { SetCurrentPrice(AdType::Interstitial, 0); }
  bool ShowBannerAds() override;
  bool HideBannerAds() override;

  Shared<IAdHandler> GetAdHandler(AdType adType) const override;
  void TrackPaidAdEvents(AdType adType, const std::optional<BidMachineAuctionResult>& auctionResult);
  static double FloorOf(AdType adType, double bidValue, bool modifyBid);

 private:
  static bool IsOn(AdType adType);
  Shared<BidMachineFullScreenAdHandler> interstitial, rewarded;
  Shared<BidMachineBannerAdHandler> banner;
};

}   // namespace KvtSDK::PostBidSDK
