/*
 * Keeps a banner on the screen in one of two ways, chosen by a remote switch. The automatic way
 * drives the SDK's own banner through mBannerLoadState, one step for each RequestBannerAds call.
 * The manual way is a loop: a routine waits, bannerAd is loaded and becomes bannerAdCache, an
 * auction decides between it and a partner's banner, and the next wait begins. _waitForCallback
 * and _bannerRoutineRunning keep that loop from running twice at once.
 */
#include "game/ads/mediation/ad_banner_handler.h"

#include "game/ads/ads_listener.h"
#include "game/ads/mediation/aps_adapter.h"
#include "game/ads/mediation/aps_remote_config.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"
#include "game/app/state_manager.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "services/crashlytics/crashlytics.h"

namespace AFramework::Ads {

using KvtSDK::PostBidSDK::PostBidManager;

static LevelPlaySdk& Sdk() { return Service<LevelPlaySdk>(); }
static float RefreshRate() { return static_cast<float>(*FirebaseRemoteConfigMgr::bannerManualRefreshRate); }

static LevelPlayBannerPosition AdapterBannerPosition(BannerPosition position) {
  const bool isTop = position == BannerPosition::Top || position == BannerPosition::TopLeft || position == BannerPosition::TopRight;
  return isTop ? LevelPlayBannerPosition::TOP : LevelPlayBannerPosition::BOTTOM;
}

bool AdBannerHandler::IsManual() { return FirebaseRemoteConfigMgr::bannerManualEnable; }
// Without a StateManager nothing counts as covering, so banners may load and show before the
// screens exist.
bool AdBannerHandler::IsCovered() {
  if (!StateManager::IsInstanceValid()) return false;
  const Ref<StateManager> screens = StateManager::I();
  return screens->CurrentStateName() == "Home" || screens->IsPopupShowing("TimeUp");
}
bool AdBannerHandler::UsesPreBid() const { return _apsAdapter && APSRemoteConfig::UseAPS && !IronSourceAdapter::IsTablet(); }

AdBannerHandler::~AdBannerHandler() {
  for (const Shared<LevelPlayBannerAd>& banner : {bannerAd, bannerAdCache})
    if (banner) banner->DestroyAd();
}

// ---------------------------------------------------------------- both ways

void AdBannerHandler::ShowAdsBanner() {
  // _bannerShowing begins as true, so an early call ends here and leaves the showing to the first
  // load.
  if (_bannerShowing) return;
  if (IsManual()) {
    _isBannerHide = false;
    if (AdsManager::I()->IsAdsRemoved()) return;
    if (bannerAdCache) bannerAdCache->ShowAd();
    StartBannerManualRequestRoutine(RefreshRate());
  } else {
    ShowAdsBannerAuto();
  }
  _bannerShowing = true;
}

void AdBannerHandler::HideAdsBanner() {
  if (!_bannerShowing) return;
  if (IsManual()) {
    // An auction may still be running; its end looks at this flag or at _bannerShowing before it
    // shows a banner.
    _isBannerHide = true;
    HideCache();
    if (PostBidManager::I()) PostBidManager::I()->HideBannerAds();
    Guard(nullptr, "the mediation's own banner", [] { Sdk().HideBanner(); });
    StopBannerManualRequestRoutine();
  } else {
    HideAdsBannerAuto();
  }
  _bannerShowing = false;
}

// ---------------------------------------------------------------- the mediation's own banner

void AdBannerHandler::InitBannerEvents() {
  if (IsManual()) return;
  const auto on = [this](Signal<>& signal, std::function<void()> work) {
    signal.Add([me = Watch(_adapter.TryGet()), work] { MainThreadDispatcher::Enqueue(Action<>(work).With(me.Get())); });
  };
  on(Sdk().BannerLoaded, [this] {
    if (_adapter->mBannerVisibility) _bannerShowing = true;   // else the next ShowAdsBanner shows it
    // Asked again, as the remote switch may have changed since the signals were connected.
    if (!IsManual()) BannerAdLoadedEventAuto();
  });
  on(Sdk().BannerLoadFailed, [this] {
    Service<Crashlytics>().Log("ADS_BANNER_LOAD_FAIL");
    mBannerLoadState = AdsLoadState::Error;
  });
  on(Sdk().BannerClicked, [] {
    SessionFlag::Enable = true;
    AdsListener::AdBanner::OnAdClicked->Raise();
  });
}

void AdBannerHandler::InitBanner() {
  Sdk().Init(_config->Platform().AppId, {LevelPlayFormat::BANNER});
  Sdk().HideBanner();
}

// Needs to be called again and again, as each call makes one step. While Downloading, the first
// four calls just count; the fifth goes back to Idle and the sixth loads anew, so a load that
// never answers does not block the banner.
void AdBannerHandler::RequestBannerAdsAuto() {
  switch (mBannerLoadState) {
    case AdsLoadState::Idle:
    case AdsLoadState::Error:
      Sdk().HideBanner();
      Sdk().DestroyBanner();
      InitBanner();
      UsesPreBid() ? _apsAdapter->RequestAPSBanner() : LoadAutoBanner();
      mBannerLoadState = AdsLoadState::Downloading;
      break;
    case AdsLoadState::Downloading:
      Log::Info(Format("AdBanner(Auto) - RequestBannerAds: Downloading count: {0}", downloadingCount));
      if (++downloadingCount < 5) break;
      mBannerLoadState = AdsLoadState::Idle;
      downloadingCount = 0;
      break;
    case AdsLoadState::Loaded:
      // With the last check at 100, a call at 115 does nothing, one at 116 goes back to Idle, and
      // the call after that loads the next banner.
      if (Time::Real() - _lastTimeCheckRequestStatus <= 15) break;
      mBannerLoadState = AdsLoadState::Idle;
      _lastTimeCheckRequestStatus = Time::Real();
      break;
  }
}

void AdBannerHandler::LoadAutoBanner() { Sdk().LoadBanner(LevelPlayBannerSize::SMART, AdapterBannerPosition(_adapter->mBannerPosition)); }

// With ads removed, visibility is switched off, so ShowAdsBannerAuto hides from then on. A banner
// that should be seen restarts the time check and is shown. If this work fails, the state becomes
// Error and the next request loads again.
void AdBannerHandler::BannerAdLoadedEventAuto() {
  AdsListener::AdBanner::OnAdLoaded->Raise();
  mBannerLoadState = AdsLoadState::Loaded;
  const bool worked = Guard(nullptr, "a loaded banner", [this] {
    if (AdsManager::I()->IsAdsRemoved()) {
      _adapter->mBannerVisibility = false;
    } else if (_adapter->mBannerVisibility && _bannerShowing) {
      downloadingCount = 0;
      _lastTimeCheckRequestStatus = Time::Real();
      ShowAdsBannerAuto();
    } else if (_adapter->mBannerVisibility) {
      HideAdsBannerAuto();
    }
  });
  if (!worked) mBannerLoadState = AdsLoadState::Error;
}

void AdBannerHandler::ShowAdsBannerAuto() {
  _adapter->mBannerVisibility ? Sdk().DisplayBanner() : Sdk().HideBanner();
  if (_adapter->mBannerVisibility && mBannerLoadState == AdsLoadState::Loaded && *AdsManager::EventOnBannerAdsChanged)
    (*AdsManager::EventOnBannerAdsChanged)(true);
}
void AdBannerHandler::HideAdsBannerAuto() {
  Sdk().HideBanner();
  if (*AdsManager::EventOnBannerAdsChanged) (*AdsManager::EventOnBannerAdsChanged)(false);
}

// ---------------------------------------------------------------- banners of the game's own

Shared<LevelPlayBannerAd> AdBannerHandler::CreateBannerManual() {
  LevelPlayBannerOptions options;
  options.adUnitId = BannerAdUnitID;
  options.size = IronSourceAdapter::IsTablet() ? LevelPlayBannerSize::CUSTOM_728x90 : LevelPlayBannerSize::BANNER;
  const auto banner = Sdk().CreateBannerAd(options);
  const Component* owner = _adapter.TryGet();
  // A failed display just waits and loads again, while a failed load goes through the auction
  // first.
  const auto retry = [this](const auto&) { StartBannerManualRequestRoutine(bannerAdRetryWait); };
  banner->OnAdLoaded.Add(Action<LevelPlayAdInfo>([this](const LevelPlayAdInfo& info) { OnAdLoaded(info); }).With(owner));
  banner->OnAdLoadFailed.Add(Action<std::string>([this](const std::string&) { BannerOnAdLoadFailedEvent(); }).With(owner));
  banner->OnAdDisplayed.Add(Action<LevelPlayAdInfo>([this](const auto&) { StartBannerManualRequestRoutine(RefreshRate()); }).With(owner));
  banner->OnAdDisplayFailed.Add(Action<std::string>(retry).With(owner));
  banner->OnAdClicked.Add([](const LevelPlayAdInfo&) { AdsListener::AdBanner::OnAdClicked->Raise(); });
  return banner;
}

// Starts one load. After a failed load bannerAd is still set and is used again; after a success it
// has moved to the cache, and after a timeout it is destroyed, so a new one is made.
void AdBannerHandler::RequestBannerAdsManual() {
  if (AdsManager::I()->IsAdsRemoved() || _isBannerHide) return;
  if (IsCovered()) HideCache();
  if (!bannerAd) {
    bannerAd = CreateBannerManual();
    // The routine here decides when to refresh, and the banner stays unseen until the auction is
    // over.
    bannerAd->PauseAutoRefresh();
    bannerAd->HideAd();
  }
  UsesPreBid() ? _apsAdapter->RequestAPSBanner() : bannerAd->LoadAd();
  _loadStatus = Status::Loading;
  // An older timeout would find the status Loading again and destroy this new load.
  _routineTimeOutRequestBanner.Stop();
  _routineTimeOutRequestBanner = _adapter->StartRoutine(RoutineTimeOutRequestBanner());
}
void AdBannerHandler::LoadManualBanner() {
  // The pre-bid answer may come after the timeout has taken bannerAd away.
  if (bannerAd) bannerAd->LoadAd();
}

// Moves the loaded banner into the cache, hidden, and lets the auction try to beat its revenue.
// bannerAd is empty afterwards, so the next request makes a new object while this one shows.
void AdBannerHandler::OnAdLoaded(const LevelPlayAdInfo& info) {
  _loadStatus = Status::Loaded;
  _waitForCallback = true;
  DestroyCache();
  bannerAdCache = std::exchange(bannerAd, nullptr);
  HideCache();
  _routineTimeOutRequestBanner.Stop();
  const auto finish = [this](const Partner& winner) {
    if (winner) {
      DestroyCache();
      PostBidManager::I()->HideBannerAds(winner);
      if (_bannerShowing) winner->ShowBannerAds();
    } else {
      _bannerShowing = !_isBannerHide;   // the game may have hidden it while it loaded
      ShowAdsBannerCache();
    }
    // Cleared before the next line, which would otherwise return at once and leave the loop
    // without a new wait.
    _waitForCallback = false;
    StartBannerManualRequestRoutine(RefreshRate());
  };
  const auto completion = KvtSDK::PostBidSDK::PartnerAction(finish).With(_adapter.TryGet());
  // Without an auction, or when it refuses the request, the loaded banner wins right away. A
  // missing revenue counts as 0.
  if (!PostBidManager::I() || !PostBidManager::I()->RequestBannerAds(completion, info.revenue.value_or(0))) finish(nullptr);
}

// Even a failed load holds an auction, with a price of 0. Without a winner the cached banner stays
// as it was, and the next try comes after bannerAdRetryWait instead of the refresh time.
void AdBannerHandler::BannerOnAdLoadFailedEvent() {
  _waitForCallback = true;
  _loadStatus = Status::LoadFail;
  _routineTimeOutRequestBanner.Stop();
  const auto finish = [this](const Partner& winner) {
    _waitForCallback = false;
    if (winner) {
      DestroyCache();
      PostBidManager::I()->HideBannerAds(winner);
      if (!_isBannerHide) winner->ShowBannerAds();
    }
    StartBannerManualRequestRoutine(winner ? RefreshRate() : bannerAdRetryWait);
  };
  const auto completion = KvtSDK::PostBidSDK::PartnerAction(finish).With(_adapter.TryGet());
  if (!PostBidManager::I() || !PostBidManager::I()->RequestBannerAds(completion, 0)) finish(nullptr);
}

void AdBannerHandler::ShowAdsBannerCache() {
  if (!_bannerShowing || IsCovered()) {
    HideCache();
    // ShowAdsBanner returns at once while this is true, so it is cleared to let the next call do
    // its work.
    _bannerShowing = false;
    return;
  }
  if (PostBidManager::I()) PostBidManager::I()->HideBannerAds();
  if (bannerAdCache) bannerAdCache->ShowAd();
}
void AdBannerHandler::HideCache() {
  if (bannerAdCache) bannerAdCache->HideAd();
}
void AdBannerHandler::DestroyCache() {
  HideCache();
  if (bannerAdCache) std::exchange(bannerAdCache, nullptr)->DestroyAd();
}

// Keeps at most one wait alive: while a wait of 30 runs, a call for 5 is refused and the 30 goes
// on. Under a covering screen no wait begins, and the loop rests until a later call.
bool AdBannerHandler::StartBannerManualRequestRoutine(float seconds) {
  if (_waitForCallback) return true;   // the auction's end asks again
  if (_bannerRoutineRunning || IsCovered()) return false;
  _bannerManualRequestRoutine = _adapter->StartRoutine(RoutineRequestBanner(seconds));
  return true;
}
void AdBannerHandler::StopBannerManualRequestRoutine() {
  std::exchange(_bannerManualRequestRoutine, {}).Stop();
  // A stopped routine never reaches its own reset, and a flag left true would refuse later waits.
  _bannerRoutineRunning = false;
}
Routine AdBannerHandler::RoutineRequestBanner(float seconds) {
  _bannerRoutineRunning = true;
  co_await Wait(YieldInstructionCaching::GetWaitForSeconds(seconds));
  // Cleared before the request, whose answer starts the next wait. The conditions below are read
  // after the wait because they may change during it.
  _bannerRoutineRunning = false;
  if (!_isBannerHide && !AdsManager::I()->IsAdsRemoved() && !IsCovered()) RequestBannerAdsManual();
}

Routine AdBannerHandler::RoutineTimeOutRequestBanner() {
  // A refresh rate of 5 gives the load 10 seconds, one of 30 gives it 30.
  co_await Seconds(std::max(10.0f, RefreshRate()));
  if (_loadStatus != Status::Loading || !bannerAd) co_return;
  std::exchange(bannerAd, nullptr)->DestroyAd();
  StartBannerManualRequestRoutine(RefreshRate());
}

}   // namespace AFramework::Ads
