#pragma once

#include "game/ads/post_bid/knorex_prebid.h"

namespace KvtSDK::PostBidSDK {

// What all kinds of Knorex ads have in common: one ad object for the unit, made once, and the rule that decides whether a bid wins.
class KnorexPrebidAdHandler : public IAdHandler {
 public:
  KnorexPrebidAdHandler(Ref<::KvtSDK::PostBidSDK::KnorexPrebid> owner, AdType adType, std::string adUnitId)
      : KnorexPrebid(owner), adType(adType), AdUnitId(std::move(adUnitId)) {}
  void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  void OnRequestSuccess(const KnorexAuctionResult& result);
  void OnRequestFailed() { KnorexPrebid->AnswerBid(adType, -1); }
  virtual void RegisterEvents() = 0;

 protected:
  static KnorexPrebidSdk& Sdk() { return Service<KnorexPrebidSdk>(); }
  virtual void Create() = 0;
  virtual void Load() = 0;

  const Ref<::KvtSDK::PostBidSDK::KnorexPrebid> KnorexPrebid;
  const AdType adType;

 public:
  const std::string AdUnitId;

 private:
  bool AdCreated = false;
  std::optional<KnorexAuctionResult> AuctionResult;   // the one that won
};

class KnorexFullScreenAdHandler : public KnorexPrebidAdHandler {
 public:
  using KnorexPrebidAdHandler::KnorexPrebidAdHandler;
  void RegisterEvents() override;
  bool ShowAds(Action<bool> callback, const std::string& reason) override;
  bool IsAvailable() override { return IsRewarded() ? Sdk().IsRewardedAdReady() : Sdk().IsInterstitialReady(); }

 private:
  bool IsRewarded() const { return adType == AdType::Rewarded; }
  void Create() override { IsRewarded() ? Sdk().CreateRewardedAd(AdUnitId) : Sdk().CreateInterstitial(AdUnitId); }
  void Load() override { IsRewarded() ? Sdk().LoadRewardedAd() : Sdk().LoadInterstitial(); }
  void OnDisplayed(const KnorexAuctionResult& ad);
  void OnClosed(const KnorexAuctionResult& ad);
  void End(bool success);                              // answers the show, once
  Value AdInfo(const KnorexAuctionResult& ad) const;   // for the events of an ad's life

  Action<bool> endCallback;
};

class KnorexPrebidBannerAdHandler : public KnorexPrebidAdHandler {
 public:
  using KnorexPrebidAdHandler::KnorexPrebidAdHandler;
  void RegisterEvents() override;
  bool ShowAds(Action<bool>, const std::string&) override { return false; }   // a banner has its own way
  bool IsAvailable() override { return true; }
  bool ShowBannerAds();
  bool HideBannerAds();
  void DestroyAd() { Sdk().DestroyBannerAd(AdUnitId); }

 private:
  void Create() override;
  void Load() override { Sdk().LoadBannerAd(AdUnitId); }
};

}   // namespace KvtSDK::PostBidSDK
