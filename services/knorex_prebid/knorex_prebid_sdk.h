#pragma once

#include "services/service.h"

// What an auction of the prebid server gave, and later the ad that came of it.
struct KnorexAuctionResult {
  std::string DemandSource, BidID;
  double Price = 0, PriceCPM = 0;
  double PriceValue = 0;   // dollars for one showing
};

ENUM(KnorexBannerSize, Size_320x50, Size_728x90)

// The prebid plug-in: one ad object for each ad unit. It calls on the main thread.
class KnorexPrebidSdk {
 public:
  virtual ~KnorexPrebidSdk() = default;
  virtual void SetServerHost(const std::string& host) = 0;
  virtual void SetAccountId(const std::string& id) = 0;
  virtual void InitializeSdk() = 0;

  virtual void EnableFacebookNetwork() = 0;
  virtual void AddTestDevice(const std::string& id) = 0;
  virtual void InitializeRenderers() = 0;
  virtual void PrepareAdRequest() = 0;

  virtual void CreateBannerAd(const std::string& adUnitId, KnorexBannerSize size) = 0;   // at the bottom, in the middle
  virtual void LoadBannerAd(const std::string& adUnitId) = 0;
  virtual void ShowBannerAd(const std::string& adUnitId) = 0;
  virtual void HideBannerAd(const std::string& adUnitId) = 0;
  virtual void DestroyBannerAd(const std::string& adUnitId) = 0;
  virtual void CreateInterstitial(const std::string& adUnitId) = 0;
  virtual void LoadInterstitial() = 0;
  virtual bool IsInterstitialReady() const = 0;
  virtual void ShowInterstitial() = 0;
  virtual void CreateRewardedAd(const std::string& adUnitId) = 0;
  virtual void LoadRewardedAd() = 0;
  virtual bool IsRewardedAdReady() const = 0;
  virtual void ShowRewardedAd() = 0;

  Signal<> OnSdkInitializedEvent;
  Signal<std::string, KnorexAuctionResult> OnRequestSuccessEvent;   // with the ad unit
  Signal<std::string, std::string> OnRequestFailedEvent;            // and the error

  struct AdEvents {
    Signal<KnorexAuctionResult> OnAdLoadedEvent, OnAdDisplayedEvent, OnAdClickedEvent, OnAdClosedEvent;
    Signal<std::string> OnAdLoadFailedEvent;
    Signal<> OnAdReceivedRewardEvent;
  };
  AdEvents Banner, Interstitial, Rewarded;
};
