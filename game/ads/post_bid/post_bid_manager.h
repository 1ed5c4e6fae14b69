#pragma once

#include "game/ads/post_bid/post_bid_partner.h"
#include "services/level_play/level_play_sdk.h"

namespace KvtSDK::PostBidSDK {

// The auction after the mediation's: once it has an ad that pays R, the partners try to beat R, and AdMob is asked last, with the best
// bid as its floor. At show time the handlers of each kind of ad ask here first.
class PostBidManager : public Component {
  COMPONENT(PostBidManager, Component)

 public:
  static Ref<PostBidManager> I() { return instance; }   // or none

  void RequestInterstitialAds(double bidValue) { Request(inter, bidValue); }
  void RequestRewardedAds(double bidValue) { Request(rv, bidValue); }
  // True when the caller must wait for the callback, which gets the winner or none.
  bool RequestBannerAds(PartnerAction callback, double bidValue);

  bool IsInterstitialAvailable() { return IsAvailable(inter, postBidAdInfoInt); }
  bool IsRewardedAdsAvailable() { return IsAvailable(rv, postBidAdInfoRv); }
  void ShowInterstitialAds(Action<bool> callback, const std::string& reason) { Show(inter, std::move(callback), reason); }
  void ShowRewardedAds(Action<bool> callback, const std::string& reason) { Show(rv, std::move(callback), reason); }
  bool ShowBannerAds();
  bool HideBannerAds(const Ref<PostBidPartner>& exclude = nullptr);

  bool CanUsePostBid(AdType adType);
  PostBidSDKConfig& Config() { return *_config; }
  PostBidRemoteConfigManager& RemoteConfig() { return _remoteConfig; }
  const std::optional<LevelPlayAdInfo>& AdInfoOf(AdType adType) const { return adType == AdType::Rewarded ? postBidAdInfoRv : postBidAdInfoInt; }

  std::optional<LevelPlayAdInfo> postBidAdInfoInt, postBidAdInfoRv;   // the mediation's ad that would be shown

 protected:
  void OnCreate() override;

 private:
  // What differs between interstitials and rewarded videos, and how far their auctions are.
  struct Format {
    AdType adType;
    double (PostBidPartner::*price)();
    void (PostBidPartner::*clear)();
    void (PostBidPartner::*request)(double, bool, const std::string&);
    bool (PostBidPartner::*isAvailable)();
    bool (PostBidPartner::*show)(Action<bool>, const std::string&);
    Ref<PostBidPartner> highest = nullptr;
    double mediationPrice = 0;
  };

  Routine WaitForRemoteConfig();
  Routine StartPartners();
  void Request(Format& format, double bidValue);
  void OnBidReturned(Format& format, const Ref<PostBidPartner>& partner);
  void OnBannerBidReturned(Ref<PostBidPartner> partner);
  void OnInterBidReturned(Ref<PostBidPartner> partner) { OnBidReturned(inter, partner); }
  void OnRvBidReturned(Ref<PostBidPartner> partner) { OnBidReturned(rv, partner); }
  bool IsComplete(double (PostBidPartner::*price)()) const;   // everybody has answered
  bool IsAvailable(Format& format, const std::optional<LevelPlayAdInfo>& mediationAd);
  void Show(Format& format, Action<bool> callback, const std::string& reason);
  bool UsesFloor() const { return _config->AdmobDynamicFloorSetting.UseAdmobDynamicFloor; }

  inline static Static<Ref<PostBidManager>> instance;
  Shared<PostBidSDKConfig> _config;
  PostBidRemoteConfigManager _remoteConfig;
  Ref<PostBidPartner> admobDynamicFloor;
  std::vector<Ref<PostBidPartner>> partners;

  Format inter{AdType::Interstitial,
               &PostBidPartner::GetCurrentInterPrice,
               &PostBidPartner::ClearRequestInterstitialAds,
               &PostBidPartner::RequestInterstitialAds,
               &PostBidPartner::IsInterstitialAvailable,
               &PostBidPartner::ShowInterstitialAds};
  Format rv{AdType::Rewarded,
            &PostBidPartner::GetCurrentRvPrice,
            &PostBidPartner::ClearRequestRewardedAds,
            &PostBidPartner::RequestRewardedAds,
            &PostBidPartner::IsRewardedAdsAvailable,
            &PostBidPartner::ShowRewardedAds};
  Ref<PostBidPartner> _highestBanPartner;
  double _mediationBanPrice = 0;
  PartnerAction _banCallback;
};

}   // namespace KvtSDK::PostBidSDK
