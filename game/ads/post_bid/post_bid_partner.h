#pragma once

#include "engine/scene/component.h"
#include "game/ads/post_bid/post_bid_settings.h"

namespace KvtSDK::PostBidSDK {

class PostBidPartner;
using PartnerAction = Action<Ref<PostBidPartner>>;   // takes a partner or none

// One kind of ad of one partner.
struct IAdHandler {
  virtual ~IAdHandler() = default;
  virtual void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) = 0;
  virtual bool ShowAds(Action<bool> callback, const std::string& reason) = 0;
  virtual bool IsAvailable() = 0;

  std::string LocationShowAd;   // the placement of the last show
  double MediationPrice = 0;    // the bid of the last request
};

// A source of ads in the auction after the mediation's. Prices are dollars for one showing: 0 while the partner was asked and hasn't
// answered, -1 when it doesn't bid. It sets its price first and then calls the kind's callback.
class PostBidPartner : public Component {
  COMPONENT(PostBidPartner, Component)

 public:
  virtual void Init() {}
  virtual double GetCurrentInterPrice() { return currentInterPrice; }
  virtual double GetCurrentRvPrice() { return currentRvPrice; }
  virtual double GetCurrentBanPrice() { return currentBanPrice; }
  virtual std::string GetTrackingName() { return ""; }
  virtual bool CheckCanUsePostBid(AdType) { return false; }

  virtual Shared<IAdHandler> GetAdHandler(AdType) const { return nullptr; }   // or none
  std::string GetAdPlacement(AdType adType) const;                            // of the last full-screen ad

  // Requests and shows go to the handler of that kind. Without one nothing happens.
  // `modifyBid`: the bid is the mediation's and becomes a floor by the remote settings. `partner` is who made it.
  virtual void ClearRequestRewardedAds() {}
  virtual void RequestRewardedAds(double bidValue, bool modifyBid, const std::string& partner);
  virtual bool IsRewardedAdsAvailable();
  virtual bool ShowRewardedAds(Action<bool> callback, const std::string& reason);
  virtual void ClearRequestInterstitialAds() {}
  virtual void RequestInterstitialAds(double bidValue, bool modifyBid, const std::string& partner);
  virtual bool IsInterstitialAvailable();
  virtual bool ShowInterstitialAds(Action<bool> callback, const std::string& reason);
  virtual void RequestBannerAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner);
  virtual bool ShowBannerAds() { return false; }
  virtual bool HideBannerAds() { return false; }

  void SetCurrentPrice(AdType adType, float price);
  void AnswerBid(AdType adType, float price);   // sets it and tells the manager
  static std::string GetFormatTrackingName(AdType adType);
  static std::string GetFormatPaidAdsName(AdType adType);

  void TrackSend(AdType adType, double bidValue, const std::string& bidFromPartner);
  void TrackResponse(AdType adType, bool success, double bidValue, double bidResponse, const std::string& bidFromPartner,
                     const std::string& reason = "");
  void TrackShown(AdType adType, double bidValue, double winBidValue, const std::string& bidFromPartner);
  static void TrackRevenue(AdType adType, double revenue, const std::string& adNetwork);   // to AppsFlyer, as from a mediation of our own

  PartnerAction bidInterReturnedCallback, bidRvReturnedCallback, bidBanReturnedCallback;

 protected:
  double currentInterPrice = 0, currentRvPrice = 0, currentBanPrice = 0;

 private:
  void Request(AdType adType, PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner);
  bool IsAvailable(AdType adType) const;
  bool Show(AdType adType, Action<bool> callback, const std::string& reason);
};

}   // namespace KvtSDK::PostBidSDK
