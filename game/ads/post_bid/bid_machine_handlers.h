#pragma once

#include "game/ads/post_bid/bid_machine_direct.h"

namespace KvtSDK::PostBidSDK {

// BidMachine's interstitials and rewarded videos. Each request ends the ad of the one before.
class BidMachineFullScreenAdHandler : public IAdHandler {
 public:
  BidMachineFullScreenAdHandler(Ref<::KvtSDK::PostBidSDK::BidMachineDirect> owner, AdType adType) : BidMachineDirect(owner), adType(adType) {}
  void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  bool ShowAds(Action<bool> callback, const std::string& reason) override;
  bool IsAvailable() override { return ad && ad->CanShow(); }
  void DestroyAd();
  const std::optional<BidMachineAuctionResult>& GetActionResult() const { return auctionResult; }

 private:
  void OnRequestSuccess(const BidMachineAuctionResult& result);
  void OnRequestFailed();
  void RegisterEvents();
  void OnClosed();
  void End(bool success);   // answers the show, once
  Value AdInfo() const;     // for the events of an ad's life; none without a result

  const Ref<::KvtSDK::PostBidSDK::BidMachineDirect> BidMachineDirect;
  const AdType adType;
  Shared<BidMachineAd> ad;
  std::optional<BidMachineAuctionResult> auctionResult;
  Action<bool> endCallback;
};

class BidMachineBannerAdHandler : public IAdHandler {
 public:
  explicit BidMachineBannerAdHandler(Ref<::KvtSDK::PostBidSDK::BidMachineDirect> owner) : BidMachineDirect(owner) {}
  ~BidMachineBannerAdHandler() override { DestroyAd(); }
  void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  bool ShowAds(Action<bool>, const std::string&) override { return false; }   // a banner has its own way
  bool IsAvailable() override { return true; }
  bool ShowBannerAds();
  bool HideBannerAds();
  void DestroyAd();

 private:
  void OnRequestSuccess(const BidMachineAuctionResult& result);
  void Refuse();   // unless this request was answered

  const Ref<::KvtSDK::PostBidSDK::BidMachineDirect> BidMachineDirect;
  Shared<BidMachineBannerView> _bannerView;
  std::optional<BidMachineAuctionResult> _bannerAuctionResult;
  bool _bannerViewReady = false, _bannerShowWhenReady = false, isAnswered = true;
};

}   // namespace KvtSDK::PostBidSDK
