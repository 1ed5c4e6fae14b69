#pragma once

#include "game/ads/ads_manager.h"
#include "game/analytics/ads_type.h"

struct BaseAdapterConfig {
  float AdsFirstDelayTime = 10, AdsRequestInterval = 30;   // seconds before the first banner and interstitial are looked for
  virtual ~BaseAdapterConfig() = default;
  RECORD(BaseAdapterConfig)
};

// What all mediation services have in common: the ads that are showing with the callbacks that wait for them, and for each kind of ad a
// routine that asks for it again and again.
class BaseAdsAdapter : public Component {
  COMPONENT(BaseAdsAdapter, Component)

 public:
  enum class AdsLoadState { Idle, Downloading, Loaded, Error };
  using Formats = std::array<bool, 3>;                                  // by AdsType
  inline static Static<Signal<bool>> InternalEventOnRewardAdsChanged;   // whether a rewarded video is ready, after each load

  virtual void Init(const Shared<BaseAdapterConfig>& config);
  virtual void StartAdsThread(const Formats& status);   // which kinds are wanted from now on
  virtual void SetBannerPosition(BannerPosition position) { mBannerPosition = position; }
  virtual void ShowAdsBanner() { mBannerVisibility = true; }
  virtual void HideAdsBanner() { mBannerVisibility = false; }
  virtual bool IsInterstitialAvailable() { return false; }
  virtual bool IsRewardedVideoAvailable() { return false; }
  virtual void RequestBannerAds() {}
  virtual void ResetBannerState() {}
  virtual bool IsBannerStateLoadingOrLoaded() { return false; }
  virtual void UpdateCustomSegment(const std::string& /*segmentName*/) {}

  // A show has started: who waits for its end, and where it was asked for.
  void RecordInterstitial(Action<bool> callback, const std::string& reason);
  void RecordReward(Action<bool> callback, const std::string& reason);
  void AddRewardCallback(Action<bool> callback);   // called after the others

  Action<bool> VideoRewardCallback, InterstitialEndCallback;
  std::string RewardReason, IntersReason;
  bool RewardedVideoShowing = false, InterstitialShowing = false;
  BannerPosition mBannerPosition = BannerPosition::Bottom;
  bool mBannerVisibility = true;

 private:
  Routine CRAutoRequestThread(AdsType type);

 protected:
  bool mInited = false;
  Shared<BaseAdapterConfig> mConfig;
  Formats mAdsEnable{};
  std::array<RoutineHandle, 3> mAdsThreadHolder;
};
