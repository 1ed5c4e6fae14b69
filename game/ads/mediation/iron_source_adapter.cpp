/*
 * Starts the mediation service and passes the game's wishes on to one handler for each kind of ad.
 * Init builds the pre-bid adapter and the handlers and subscribes to the service's events; success
 * then requests the first interstitial and rewarded video, while the manual banner waits for
 * remote configuration. Loads come back in through the Load methods, which the pre-bid adapter
 * calls when a bid request has ended. The loading status decides whether a retry may run.
 */
#include "game/ads/mediation/iron_source_adapter.h"

#include "game/ads/ads_listener.h"
#include "game/ads/mediation/ad_banner_handler.h"
#include "game/ads/mediation/ad_full_screen_handlers.h"
#include "game/ads/mediation/aps_adapter.h"
#include "game/ads/post_bid/utilities.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "services/crashlytics/crashlytics.h"

using namespace AFramework::Ads;
using KvtSDK::PostBidSDK::BiddingStrategy;
using KvtSDK::PostBidSDK::Partner;
using KvtSDK::PostBidSDK::Status;

DESCRIBE(IronSourceAdapterConfig::PlatformConfig, FIELDS(AppId))
DESCRIBE(IronSourceAdapterConfig, FIELDS(Android, iOS, AmazonAppKey))
DESCRIBE(IronSourceAdapter)

static std::string Line(const std::string& message) {
  return "<color=orange>[IS Adapter]</color> [" + Time::Now().ToText("HH:mm:ss") + "] " + message;
}
void AdapterExtension::Log(const std::string& message) { ::Log::Info(Line(message)); }
void AdapterExtension::LogWarning(const std::string& message) { ::Log::Warning(Line(message)); }
void AdapterExtension::LogError(const std::string& message) { ::Log::Error(Line(message)); }

// ---------------------------------------------------------------- start

void IronSourceAdapter::OnCreate() { AdsListener::AdSDK::OnSDKRetryInit->Add(this, &IronSourceAdapter::RetryInitSDK); }

void IronSourceAdapter::Init(const Shared<BaseAdapterConfig>& next) {
  auto& sdk = Service<LevelPlaySdk>();
  mConfig = next;
  // Must be set before AmazonInitialize, which reads AmazonAppKey through Config(), and before
  // InitAdFormats, which needs the AppId.
  config = next.As<IronSourceAdapterConfig>();
  _apsAdapter = New<APSAdapter>(this);
  _apsAdapter->AmazonInitialize();
  sdk.SetManualLoadRewardedVideo(true);
  InitAdFormats();
  // Each handler receives the same pre-bid adapter, so it has to exist by now.
  _adRewardedHandler = New<AdRewardedHandler>(this, _apsAdapter);
  _adInterstitialHandler = New<AdInterstitialHandler>(this, _apsAdapter);
  _adBannerHandler = New<AdBannerHandler>(this, _apsAdapter, config);
  _adBannerHandler->InitBannerEvents();
  sdk.OnInitFailed.Add(this, &IronSourceAdapter::OnInitFailed);
  sdk.OnInitSuccess.Add(this, &IronSourceAdapter::SdkInitializationCompletedEventNew);
  sdk.OnImpressionDataReady.Add([me = Watch(this), aps = _apsAdapter](const LevelPlayImpressionData& seen) {   // on a thread of the service
    // The handling is queued for the main thread. The inner lambda copies the impression, because
    // the reference it came by need not outlive this call.
    MainThreadDispatcher::Enqueue(Action<>([=] {
                                    ImpressionSuccessEvent(seen);
                                    aps->ReLoadAPS(seen);
                                  }).With(me.Get()));
  });
  sdk.ShouldTrackNetworkState(true);
  mInited = true;
}

// The status is assigned here alone, so the monitor is told of each change that RetryInitSDK later
// goes by.
void IronSourceAdapter::SetStatus(Status status) {
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::Mediation, status, Partner::None);
  _sdkLoadingStatus = status;
}

void IronSourceAdapter::InitAdFormats() {
  // Loading replaces Error before the service is called, so another RetryInitSDK in the meantime
  // returns at once.
  SetStatus(Status::Loading);
  auto& sdk = Service<LevelPlaySdk>();
  // Who has bought the ads away can still watch rewarded videos, so that format alone is started,
  // and the background behind the banner goes too.
  if (AdsManager::I()->IsAdsRemoved()) {
    sdk.Init(config->Platform().AppId, {LevelPlayFormat::REWARDED});
    NoInternetController::I()->HideBannerBackground();
    return;
  }
  sdk.Init(config->Platform().AppId, {LevelPlayFormat::REWARDED, LevelPlayFormat::INTERSTITIAL, LevelPlayFormat::BANNER});
  if (!FirebaseRemoteConfigMgr::bannerManualEnable) sdk.HideBanner();
  Service<Crashlytics>().Log("IronSource - Init - Full ads");
}

// Error is the one state from which RetryInitSDK starts again.
void IronSourceAdapter::OnInitFailed(std::string) { SetStatus(Status::Error); }

void IronSourceAdapter::SdkInitializationCompletedEventNew() {
  // The banner is left to a routine of its own, so that interstitial and rewarded video needn't
  // wait for remote configuration.
  StartRoutine(WaitUntilFirebaseInitialized());
  RequestInterstitialAdsManual();
  RequestRewardAdsManual();
  SetStatus(Status::Loaded);
}

Routine IronSourceAdapter::WaitUntilFirebaseInitialized() {
  // Both the manual switch and the refresh rate come from remote configuration. Read earlier, they
  // might still be the defaults.
  co_await Until([] { return *FirebaseRemoteConfigMgr::isFinish; });
  if (FirebaseRemoteConfigMgr::bannerManualEnable) _adBannerHandler->RequestBannerAdsManual();
  _adBannerHandler->UpdateBannerAdsRetryTime(FirebaseRemoteConfigMgr::bannerManualRefreshRate);
}

void IronSourceAdapter::RetryInitSDK() {
  // Passes over a start that is still running, has succeeded or was never made. The retry repeats
  // InitAdFormats alone, since the handlers and subscriptions of Init remain and would otherwise
  // be doubled.
  if (_sdkLoadingStatus != Status::Error) return;
  AdapterExtension::Log("Retry init SDK");
  InitAdFormats();
}

void IronSourceAdapter::StartAdsThread(const Formats& status) {
  BaseAdsAdapter::StartAdsThread(status);
  // Cleared after the base class has run, as that copies the wish from status. A routine already
  // started for rewarded videos ends when it next checks the flag.
  mAdsEnable[static_cast<size_t>(AdsType::RewardedVideo)] = false;   // its handler loads by itself
}

void IronSourceAdapter::OnPause(bool paused) { Service<LevelPlaySdk>().OnApplicationPause(paused); }
void IronSourceAdapter::UpdateCustomSegment(const std::string& segmentName) { Service<LevelPlaySdk>().SetSegment(segmentName); }
bool IronSourceAdapter::IsTablet() { return KvtSDK::PostBidSDK::PostBidSDKUtilities::IsTablet(); }

// ---------------------------------------------------------------- to the handlers

bool IronSourceAdapter::ShowAdsInterstitial(Action<bool> callback, const std::string& reason) {
  // Before Init there is no handler: the answer is false and the callback is dropped without being
  // called.
  return _adInterstitialHandler && _adInterstitialHandler->ShowAds(std::move(callback), reason);
}
bool IronSourceAdapter::ShowAdsReward(Action<bool> callback, const std::string& reason) {
  return _adRewardedHandler && _adRewardedHandler->ShowAds(std::move(callback), reason);
}
bool IronSourceAdapter::IsInterstitialAvailable() { return _adInterstitialHandler && _adInterstitialHandler->IsAvailable(); }
bool IronSourceAdapter::IsRewardedVideoAvailable() { return _adRewardedHandler && _adRewardedHandler->IsAvailable(); }
void IronSourceAdapter::RequestRewardAdsManual() {
  if (_adRewardedHandler) _adRewardedHandler->RequestManual();
}
void IronSourceAdapter::RequestInterstitialAdsManual() {
  if (_adInterstitialHandler) _adInterstitialHandler->RequestManual();
}
void IronSourceAdapter::OnTimeOutShowInter() {
  if (_adInterstitialHandler) _adInterstitialHandler->OnTimeOutShowInter();
}
void IronSourceAdapter::LoadRewardedAd() {
  // APSAdapter::Request reaches this through a member pointer, after any bid data has been set.
  if (_adRewardedHandler) _adRewardedHandler->Load();
}
void IronSourceAdapter::LoadInterstitialAd() {
  if (_adInterstitialHandler) _adInterstitialHandler->Load();
}
void IronSourceAdapter::LoadBannerAd() {
  if (!_adBannerHandler) return;
  // The mode is read when the load begins, not when the bid was requested, so a change of the
  // switch in between counts.
  FirebaseRemoteConfigMgr::bannerManualEnable ? _adBannerHandler->LoadManualBanner() : _adBannerHandler->LoadAutoBanner();
}

void IronSourceAdapter::ShowAdsBanner() {
  // Records the wish in mBannerVisibility even while there is no handler to act on it.
  BaseAdsAdapter::ShowAdsBanner();
  ::Log::Info("IronSourceAdapter - ShowAdsBanner");
  if (_adBannerHandler) _adBannerHandler->ShowAdsBanner();
}
void IronSourceAdapter::HideAdsBanner() {
  BaseAdsAdapter::HideAdsBanner();
  if (_adBannerHandler) _adBannerHandler->HideAdsBanner();
}
void IronSourceAdapter::RequestBannerAds() {
  if (_adBannerHandler) _adBannerHandler->RequestBannerAds();
}
void IronSourceAdapter::ResetBannerState() {
  if (_adBannerHandler) _adBannerHandler->ResetBannerState();
}
bool IronSourceAdapter::IsBannerStateLoadingOrLoaded() { return _adBannerHandler && _adBannerHandler->IsBannerStateLoadingOrLoaded(); }
