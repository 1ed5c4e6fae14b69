#pragma once

#include "services/service.h"

// What the mediation tells of an ad that it has loaded.
struct LevelPlayAdInfo {
  std::string adFormat, adNetwork, instanceId, creativeId, auctionId;
  std::optional<double> revenue;   // dollars for one showing
};

// The same in the records of its older calls, where the unit names the format.
struct IronSourceAdInfo {
  std::string adUnit, adNetwork, instanceId, creativeId, auctionId;
};

// What an ad that was seen has earned.
struct LevelPlayImpressionData {
  std::string adFormat, adNetwork, country, instanceName, instanceId, placement, creativeId, auctionId, ab;
  std::optional<double> revenue, lifetimeRevenue;
  std::optional<int> conversionValue;
};

ENUM(LevelPlayFormat, REWARDED, INTERSTITIAL, BANNER)
ENUM(LevelPlayBannerPosition, TOP, BOTTOM)
ENUM(LevelPlayBannerSize, BANNER, SMART, CUSTOM_728x90)

// An ad over the whole screen: a rewarded video or an interstitial. Its signals come from a thread of the mediation's own.
class LevelPlayAd {
 public:
  virtual ~LevelPlayAd() = default;
  virtual void LoadAd() = 0;
  virtual bool IsAdReady() const = 0;
  virtual void ShowAd() = 0;
  Signal<LevelPlayAdInfo> OnAdLoaded, OnAdDisplayed, OnAdClicked, OnAdClosed, OnAdInfoChanged;
  Signal<std::string> OnAdLoadFailed, OnAdDisplayFailed;
  Signal<> OnAdRewarded;
};

class LevelPlayBannerAd {
 public:
  virtual ~LevelPlayBannerAd() = default;
  virtual void LoadAd() = 0;
  virtual void ShowAd() = 0;
  virtual void HideAd() = 0;
  virtual void DestroyAd() = 0;
  virtual void PauseAutoRefresh() = 0;
  Signal<LevelPlayAdInfo> OnAdLoaded, OnAdDisplayed, OnAdClicked;
  Signal<std::string> OnAdLoadFailed, OnAdDisplayFailed;
};

struct LevelPlayBannerOptions {
  std::string adUnitId;
  LevelPlayBannerSize size = LevelPlayBannerSize::BANNER;
  LevelPlayBannerPosition position = LevelPlayBannerPosition::BOTTOM;
  bool displayOnLoad = true, respectSafeArea = false;
};

// The mediation of advertisements. Its signals may come from any thread.
class LevelPlaySdk {
 public:
  virtual ~LevelPlaySdk() = default;
  virtual void SetManualLoadRewardedVideo(bool manual) = 0;
  virtual void Init(const std::string& appKey, const std::vector<LevelPlayFormat>& formats) = 0;
  virtual void ShouldTrackNetworkState(bool track) = 0;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetSegment(const std::string& segmentName) = 0;
  virtual void SetNetworkData(const std::string& networkKey, const ValueMap& data) = 0;   // a bid that was won elsewhere
  virtual void OnApplicationPause(bool paused) = 0;
  Signal<> OnInitSuccess;
  Signal<std::string> OnInitFailed;
  Signal<LevelPlayImpressionData> OnImpressionDataReady;

  virtual Shared<LevelPlayAd> CreateRewardedAd(const std::string& adUnitId) = 0;
  virtual Shared<LevelPlayAd> CreateInterstitialAd(const std::string& adUnitId) = 0;
  virtual Shared<LevelPlayBannerAd> CreateBannerAd(const LevelPlayBannerOptions& options) = 0;

  // The one banner that the mediation keeps itself.
  virtual void LoadBanner(LevelPlayBannerSize size, LevelPlayBannerPosition position) = 0;
  virtual void DisplayBanner() = 0;
  virtual void HideBanner() = 0;
  virtual void DestroyBanner() = 0;
  Signal<> BannerLoaded, BannerClicked;

  Signal<> BannerLoadFailed, InterstitialShowFailed, RewardedVideoShowFailed;
};
