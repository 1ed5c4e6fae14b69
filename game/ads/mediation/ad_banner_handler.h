#pragma once

#include "engine/time/time.h"
#include "game/ads/mediation/iron_source_adapter.h"
#include "game/ads/post_bid/post_bid_partner.h"

namespace AFramework::Ads {

// Keeps a banner on the screen. Automatically the mediation has one of its own, and the adapter asks for it again and again. Manually, as
// a remote switch says, each load is an object of its own that the auction may beat, and a new one follows when its time is up.
class AdBannerHandler {
 public:
  static constexpr const char* BannerAdUnitID = "h0303dh1iv9aals6";

  AdBannerHandler(Ref<BaseAdsAdapter> adapter, Shared<APSAdapter> apsAdapter, Shared<IronSourceAdapterConfig> config)
      : _adapter(adapter), _apsAdapter(std::move(apsAdapter)), _config(std::move(config)) {}
  ~AdBannerHandler();

  void InitBannerEvents();
  void RequestBannerAds() { IsManual() ? RequestBannerAdsManual() : RequestBannerAdsAuto(); }
  void RequestBannerAdsAuto();
  void RequestBannerAdsManual();
  void LoadAutoBanner();   // once the pre-bid source has answered
  void LoadManualBanner();
  void ShowAdsBanner();
  void HideAdsBanner();
  void ResetBannerState() { mBannerLoadState = AdsLoadState::Idle; }
  bool IsBannerStateLoadingOrLoaded() const { return mBannerLoadState == AdsLoadState::Downloading || mBannerLoadState == AdsLoadState::Loaded; }
  void UpdateBannerAdsRetryTime(int seconds) { bannerAdRetryWait = static_cast<float>(seconds); }

 private:
  using AdsLoadState = BaseAdsAdapter::AdsLoadState;
  using Partner = Ref<KvtSDK::PostBidSDK::PostBidPartner>;
  using Status = KvtSDK::PostBidSDK::Status;

  static bool IsManual();
  static bool IsCovered();   // by home or the end of a level
  bool UsesPreBid() const;

  // automatic
  void InitBanner();
  void BannerAdLoadedEventAuto();
  void ShowAdsBannerAuto();
  void HideAdsBannerAuto();

  // manual
  Shared<LevelPlayBannerAd> CreateBannerManual();
  void OnAdLoaded(const LevelPlayAdInfo& info);
  void BannerOnAdLoadFailedEvent();
  void ShowAdsBannerCache();
  void HideCache();
  void DestroyCache();
  bool StartBannerManualRequestRoutine(float seconds);
  void StopBannerManualRequestRoutine();
  Routine RoutineRequestBanner(float seconds);
  Routine RoutineTimeOutRequestBanner();

  const Ref<BaseAdsAdapter> _adapter;
  const Shared<APSAdapter> _apsAdapter;
  const Shared<IronSourceAdapterConfig> _config;
  bool _bannerShowing = true;   // one should be seen: the first load shows it

  AdsLoadState mBannerLoadState = AdsLoadState::Idle;
  int downloadingCount = 0;
  double _lastTimeCheckRequestStatus = Time::Real();

  Shared<LevelPlayBannerAd> bannerAd, bannerAdCache;   // the one that loads, the one that shows
  Status _loadStatus = Status::Idle;
  float bannerAdRetryWait = 5;
  bool _waitForCallback = false, _isBannerHide = false, _bannerRoutineRunning = false;   // an auction runs; the game hides it
  RoutineHandle _bannerManualRequestRoutine, _routineTimeOutRequestBanner;
};

}   // namespace AFramework::Ads
