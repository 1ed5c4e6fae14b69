/*
 * Declares the component that stands between the game and the mediation service, together with its
 * settings and its log helper. Most calls go on to a handler for the kind of ad concerned. The
 * handlers are made in Init, so before it requests do nothing and questions about availability are
 * answered with false. The handler classes are merely declared here, which keeps their headers out
 * of the files that include this one.
 */
#pragma once

#include "game/ads/mediation/base_ads_adapter.h"
#include "game/ads/post_bid/ads_monitor_listener.h"
#include "services/level_play/level_play_sdk.h"

class APSAdapter;
namespace AFramework::Ads {
class AdBannerHandler;
class AdInterstitialHandler;
class AdRewardedHandler;
}   // namespace AFramework::Ads

// assets/settings/mediation.xml
struct IronSourceAdapterConfig : BaseAdapterConfig {
  struct PlatformConfig {
    std::string AppId;
    RECORD(PlatformConfig)
  };
  PlatformConfig Android, iOS;
  std::string AmazonAppKey;
  const PlatformConfig& Platform() const { return Android; }
  RECORD(IronSourceAdapterConfig, BaseAdapterConfig)
};

// Between the game's advertising and its mediation service.
class IronSourceAdapter : public BaseAdsAdapter {
  COMPONENT(IronSourceAdapter, BaseAdsAdapter)

 public:
  // Expects an IronSourceAdapterConfig behind the base pointer, as it is converted and then used
  // without a check.
  void Init(const Shared<BaseAdapterConfig>& config) override;
  // Leaves rewarded videos out of the base class's repeated requests.
  void StartAdsThread(const Formats& status) override;
  void ShowAdsBanner() override;
  void HideAdsBanner() override;
  bool IsInterstitialAvailable() override;
  bool IsRewardedVideoAvailable() override;
  void RequestBannerAds() override;
  void ResetBannerState() override;
  bool IsBannerStateLoadingOrLoaded() override;
  void UpdateCustomSegment(const std::string& segmentName) override;

  // Whether a show has started; then the callback hears of its end.
  bool ShowAdsInterstitial(Action<bool> callback, const std::string& reason);
  // The callback passes to the handler, which also gives the answer.
  bool ShowAdsReward(Action<bool> callback, const std::string& reason);
  void RequestRewardAdsManual();
  void RequestInterstitialAdsManual();
  void OnTimeOutShowInter();

  // These three share one signature without parameters, because APSAdapter::Request takes a
  // pointer to whichever should follow the bid.
  void LoadRewardedAd();   // once the pre-bid source has answered
  void LoadInterstitialAd();
  void LoadBannerAd();

  void RetryInitSDK();   // at every home entry; only after a failure
  // Static, so that APSAdapter::ReLoadAPS can ask without an adapter at hand.
  static bool IsTablet();
  static void ImpressionSuccessEvent(const LevelPlayImpressionData& impressionData);
  // For use after Init alone, since config is empty until then.
  const IronSourceAdapterConfig& Config() const { return *config; }

 protected:
  void OnCreate() override;
  void OnPause(bool paused) override;

 private:
  void InitAdFormats();
  void OnInitFailed(std::string error);
  void SdkInitializationCompletedEventNew();
  Routine WaitUntilFirebaseInitialized();
  void SetStatus(KvtSDK::PostBidSDK::Status status);

  // The same object as mConfig in the base class, kept in its own type.
  Shared<IronSourceAdapterConfig> config;
  Shared<AFramework::Ads::AdRewardedHandler> _adRewardedHandler;
  Shared<AFramework::Ads::AdInterstitialHandler> _adInterstitialHandler;
  Shared<AFramework::Ads::AdBannerHandler> _adBannerHandler;
  // Shared with the handlers and with the impression listener, which holds a copy of its own.
  Shared<APSAdapter> _apsAdapter;
  // Goes from Idle to Loading and on to Loaded or Error; a retry leads from Error back to Loading.
  KvtSDK::PostBidSDK::Status _sdkLoadingStatus = KvtSDK::PostBidSDK::Status::Idle;
};

// Log lines of the adapter and its handlers, with the time of day.
struct AdapterExtension {
  static void Log(const std::string& message);
  static void LogWarning(const std::string& message);
  static void LogError(const std::string& message);
};
