/*
 * Splits AdMob by kind of ad. The base class for full screen ads owns the flow from request to
 * answer and leaves to its subclasses which unit to ask, how to load it and what to do after a
 * load. Interstitials use these hooks to rotate units; rewarded videos only say how to load. The
 * banner handler stands apart, since its view lives on across loads. All of them reach the auction
 * through the partner that made them.
 */
#pragma once

#include "game/ads/post_bid/admob_dynamic_floor.h"

namespace KvtSDK::PostBidSDK {

// AdMob's interstitials and rewarded videos. A loaded ad blocks new requests until it was shown.
class AdmobFullScreenAdHandler : public IAdHandler {
 public:
  AdmobFullScreenAdHandler(Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> owner, AdType adType) : AdmobDynamicFloor(owner), adType(adType) {}
  void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  bool ShowAds(Action<bool> callback, const std::string& reason) override;
  bool IsAvailable() override;
  virtual const List<std::string>& GetIds() const = 0;
  virtual void UpdateKeyAdIndex() {}

 protected:
  // Called once for each request that is sent; the result is kept in currentId for the paid event.
  virtual std::string ChooseId() { return GetIds().First(); }
  // Runs only after a successful load, before the ad's events are hooked up.
  virtual void OnLoaded() {}
  virtual Task<Shared<AdMobFullScreenAd>> Load(const std::string& id, const Map<std::string, std::string>& extras) = 0;

  // The field has the name of its type, so the type is written with its full path in this class.
  const Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> AdmobDynamicFloor;
  const AdType adType;

 private:
  void OnAnswer(const Task<Shared<AdMobFullScreenAd>>& task);
  void RegisterEvents();
  void End(bool success);   // answers the show, once

  Shared<AdMobFullScreenAd> ad;   // the loaded one, or the last one shown
  bool isLoading = false;         // until the load fails or the ad was shown
  Action<bool> endCallback;
  std::string currentPartner, currentId;   // of the last request
};

// Its units take turns, as the remote settings say; the turn is stored.
class AdmobInterstitialAdHandler : public AdmobFullScreenAdHandler {
 public:
  static constexpr const char* KEY_CURRENT_INTER_IDX = "df_current_int_idx";
  explicit AdmobInterstitialAdHandler(Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> owner) : AdmobFullScreenAdHandler(owner, AdType::Interstitial) {}
  const List<std::string>& GetIds() const override;
  void UpdateKeyAdIndex() override;

 private:
  std::string ChooseId() override;
  void OnLoaded() override;
  Task<Shared<AdMobFullScreenAd>> Load(const std::string& id, const Map<std::string, std::string>& extras) override {
    return Service<GoogleMobileAds>().LoadInterstitialAd(id, extras);
  }
  // The steps start at 0 with each launch; only the index is stored.
  int mCurrentInterSteps = 0, mCurrentInterIdx = 0;
};

class AdmobRewardedAdHandler : public AdmobFullScreenAdHandler {
 public:
  explicit AdmobRewardedAdHandler(Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> owner) : AdmobFullScreenAdHandler(owner, AdType::Rewarded) {}
  const List<std::string>& GetIds() const override;

 private:
  Task<Shared<AdMobFullScreenAd>> Load(const std::string& id, const Map<std::string, std::string>& extras) override;
};

// ShowAds refuses because banners are shown through ShowBannerAds, whose result tells whether one
// is loaded.
class AdmobBannerAdHandler : public IAdHandler {
 public:
  explicit AdmobBannerAdHandler(Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> owner) : AdmobDynamicFloor(owner) {}
  ~AdmobBannerAdHandler() override { DestroyAd(); }
  void RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) override;
  bool ShowAds(Action<bool>, const std::string&) override { return false; }
  bool IsAvailable() override { return true; }
  bool ShowBannerAds();
  bool HideBannerAds();
  void DestroyAd();
  const List<std::string>& GetIds() const;

 private:
  void CreateView();
  void Answer(bool isLoaded);

  const Ref<::KvtSDK::PostBidSDK::AdmobDynamicFloor> AdmobDynamicFloor;
  Shared<AdMobBannerView> _bannerView;
  // Says whether the last request has loaded; a new request clears it.
  bool _bannerViewReady = false;
  PartnerAction _mBannerLoadedCallback;
};

}   // namespace KvtSDK::PostBidSDK
