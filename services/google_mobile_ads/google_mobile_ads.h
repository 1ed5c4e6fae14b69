#pragma once

#include "services/service.h"

// What one showing has earned.
struct AdMobValue {
  int64_t Value = 0;   // millionths of the currency
  std::string Precision, CurrencyCode;
};

// An ad over the whole screen.
class AdMobFullScreenAd {
 public:
  virtual ~AdMobFullScreenAd() = default;
  virtual bool CanShowAd() const = 0;
  virtual void Show(Action<bool> onReward) = 0;   // whether there is a reward; never called for interstitials
  virtual void Destroy() = 0;
  virtual std::string GetMediationAdapterClassName() const = 0;   // who really brought it
  Signal<AdMobValue> OnAdPaid;
  Signal<> OnAdImpressionRecorded, OnAdClicked, OnAdFullScreenContentOpened, OnAdFullScreenContentClosed;
  Signal<std::string> OnAdFullScreenContentFailed;
};

class AdMobBannerView {
 public:
  virtual ~AdMobBannerView() = default;
  virtual void LoadAd(const Map<std::string, std::string>& extras) = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void Destroy() = 0;
  virtual std::string GetMediationAdapterClassName() const = 0;
  Signal<> OnBannerAdLoaded, OnAdImpressionRecorded, OnAdClicked;
  Signal<std::string> OnBannerAdLoadFailed;
  Signal<AdMobValue> OnAdPaid;
};

ENUM(AdMobBannerSize, Banner, Leaderboard)   // 320 x 50, 728 x 90

class GoogleMobileAds {
 public:
  virtual ~GoogleMobileAds() = default;
  virtual void SetiOSAppPauseOnBackground(bool pause) = 0;
  virtual void RaiseAdEventsOnMainThread(bool raise) = 0;
  virtual Task<> Initialize() = 0;
  virtual void SetRequestConfiguration(const std::vector<std::string>& testDeviceIds) = 0;
  // The extras of a request go to the networks that fill it.
  virtual Task<Shared<AdMobFullScreenAd>> LoadInterstitialAd(const std::string& adUnitId, const Map<std::string, std::string>& extras) = 0;
  virtual Task<Shared<AdMobFullScreenAd>> LoadRewardedAd(const std::string& adUnitId, const Map<std::string, std::string>& extras) = 0;
  virtual Shared<AdMobBannerView> CreateBannerView(const std::string& adUnitId, AdMobBannerSize size) = 0;   // at the bottom
};
