/*
 * Loads and shows interstitials and rewarded videos. RequestManual asks for the mediation's ad,
 * through pre-bid if that is on; a load with a price starts an auction, and a failure starts a
 * growing wait that leads back to RequestManual. ShowAds picks the auction's ad or the
 * mediation's, and WatchStart covers the screen until an ad is displayed, fails or is given up.
 * The ending tells the caller and asks for the next ad. SDK events reach the handlers through the
 * main thread's queue.
 */
#include "game/ads/mediation/ad_full_screen_handlers.h"

#include "game/ads/ads_listener.h"
#include "game/ads/mediation/aps_adapter.h"
#include "game/ads/mediation/aps_remote_config.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"
#include "game/app/app_resume_manager.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/store/restore_panel.h"
#include "services/crashlytics/crashlytics.h"

namespace AFramework::Ads {

using KvtSDK::PostBidSDK::PostBidManager;
using VormelLibs::RestorePanel;

// ---------------------------------------------------------------- loading

Action<> AdFullScreenHandler::OnMain(std::function<void()> work) const {
  // The SDK's thread just queues the work, with the adapter, looked up when the event fires, as
  // its owner.
  return [adapter = Watch(_adapter.TryGet()), work] { MainThreadDispatcher::Enqueue(Action<>(work).With(adapter.Get())); };
}

void AdFullScreenHandler::RequestManual() {
  // A pending retry would ask a second time for what is asked now.
  std::exchange(_routineRequestAd, {}).Stop();
  _didUpdateAdInfo = false;
  // The same ad object serves for later loads too, so its events are connected once.
  if (!ad) Subscribe();
  UsesPreBid() ? RequestPreBid() : ad->LoadAd();
}

void AdFullScreenHandler::Load() {
  if (ad) ad->LoadAd();
}

void AdFullScreenHandler::Subscribe() {
  ad = Create();
  const auto on = [this](auto& signal, std::function<void()> work) { signal.Add([call = OnMain(std::move(work))](const auto&) { call(); }); };
  ad->OnAdLoaded.Add([this, me = Watch(_adapter.TryGet())](const LevelPlayAdInfo& info) {
    MainThreadDispatcher::Enqueue(Action<>([=, this] { OnAdLoaded(info); }).With(me.Get()));
  });
  on(ad->OnAdLoadFailed, [this] { OnAdLoadFailed(); });
  on(ad->OnAdDisplayed, [this] { OnDisplayed(); });
  on(ad->OnAdDisplayFailed, [this] {
    if (Uncover()) OnDisplayFailed();   // else it was given up before
  });
  on(ad->OnAdClosed, [this] { OnClosed(); });
  on(ad->OnAdClicked, [this] { OnClicked(); });
  on(ad->OnAdInfoChanged, [this] { _didUpdateAdInfo = true; });
  for (auto* displayed : {&AdsListener::AdRewarded::OnAdDisplayed, &AdsListener::AdInterstitial::OnAdDisplayed})   // also those of the auction
    (*displayed)->Add(Action<>([this] { Uncover(); }).With(_adapter.TryGet()));
}

void AdFullScreenHandler::OnAdLoaded(const LevelPlayAdInfo& info) {
  adInfo = info;
  retryAttempt = 0;
  // An ad without a price starts no auction here, while a failed load does start one, with 0.
  if (info.revenue && *info.revenue > 0) RequestPostBid(*info.revenue);
  OnLoaded();
}

// The mediation has no ad now, so the auction gets nothing to beat and goes on while the retry
// waits.
void AdFullScreenHandler::OnAdLoadFailed() {
  if (auto* toBeat = PostBidAdInfo()) toBeat->reset();
  StartRoutineRequestAd();
  RequestPostBid(0);
}

void AdFullScreenHandler::StartRoutineRequestAd() {
  if (!_routineRequestAd) _routineRequestAd = _adapter->StartRoutine(RoutineRequestAd());
}

Routine AdFullScreenHandler::RoutineRequestAd() {
  retryAttempt++;
  // The wait doubles with each failure: 2, 4, 8 and so on up to 64 seconds at the sixth, and 64
  // from then on. A load that succeeds sets the count back to 0.
  co_await Wait(YieldInstructionCaching::GetWaitForSeconds(std::exp2f(static_cast<float>(std::min(6, retryAttempt)))));
  // RequestManual stops whatever this handle holds, so it must be empty before that call.
  _routineRequestAd = {};   // this one: it ends here by itself
  RequestManual();
}

// ---------------------------------------------------------------- showing

bool AdFullScreenHandler::IsAvailable() { return (ad && ad->IsAdReady()) || IsPostBidAvailable(); }

bool AdFullScreenHandler::ShowAds(Action<bool> callback, const std::string& placement) {
  if (auto* toBeat = PostBidAdInfo()) *toBeat = ad && ad->IsAdReady() ? adInfo : std::nullopt;   // an ad that was shown is nothing to beat
  if (IsPostBidAvailable() && !_didUpdateAdInfo) {
    // Copies of this action share isOver, so the auction's ending and the time limit together
    // reach the caller once. The next ad is asked for last, after the caller has been told.
    const auto end = Action<bool>([this, callback, isOver = std::make_shared<bool>(false)](bool success) {
                       if (std::exchange(*isOver, true)) return;   // it was given up before
                       Uncover();
                       AdsManager::ResumeGame();
                       if (callback) Guard(callback.Owner(), "who waits for an ad", [&] { callback(success); });
                       OnPostBidEnded();
                       RequestManual();
                     }).With(_adapter.TryGet());
    // Has to come before the show: it sets hasStarted to false and would otherwise wipe out a
    // displayed event that came first.
    WatchStart([end] { end(false); });
    ShowPostBid(end, placement);
  } else {
    if (!ad || !ad->IsAdReady()) {
      // Without an ad no closing event follows, so the game is resumed here.
      AdsManager::ResumeGame();
      return false;
    }
    Record(std::move(callback), placement);
    WatchStart([this] { OnDisplayFailed(); });
    ad->ShowAd();
    _didUpdateAdInfo = false;
  }
  SessionFlag::Enable = false;
  return true;
}

// Nothing else can be tapped until the ad is there. One that neither comes nor fails would leave the player waiting for ever.
void AdFullScreenHandler::WatchStart(std::function<void()> giveUp) {
  hasStarted = false;
  // The timers below are not stopped; each keeps the number of its show, so those of show 3 do
  // nothing once shows is 4.
  const int show = ++shows;
  RestorePanel::Show("Loading...");
  _adapter->Later(4.5f, [this, show] {
    if (show == shows && !hasStarted) RestorePanel::Show("Loading...");   // the panel ends after 5 s by itself
  });
  _adapter->Later(10, [this, show, giveUp] {
    if (show == shows && Uncover()) giveUp();
  });
}

// Decides who ends the wait: the first call after WatchStart gets true, later ones false. A
// failure that arrives after the time limit therefore does not end the show twice.
bool AdFullScreenHandler::Uncover() {
  if (std::exchange(hasStarted, true)) return false;
  RestorePanel::InstantHide();
  return true;
}

// ---------------------------------------------------------------- rewarded videos

Shared<LevelPlayAd> AdRewardedHandler::Create() {
  const auto created = Service<LevelPlaySdk>().CreateRewardedAd(RewardedAdUnitID);
  created->OnAdRewarded.Add(OnMain([this] { mHaveRewarded = true; }));
  return created;
}
bool AdRewardedHandler::UsesPreBid() const { return _apsAdapter && APSRemoteConfig::UseAPS && APSRemoteConfig::UseAPSRv; }
void AdRewardedHandler::RequestPreBid() { _apsAdapter->RequestRewardedAd(); }
void AdRewardedHandler::RequestPostBid(double price) {
  if (PostBidManager::I()) PostBidManager::I()->RequestRewardedAds(price);
}
bool AdRewardedHandler::IsPostBidAvailable() const { return PostBidManager::I() && PostBidManager::I()->IsRewardedAdsAvailable(); }
std::optional<LevelPlayAdInfo>* AdRewardedHandler::PostBidAdInfo() const {
  return PostBidManager::I() ? &PostBidManager::I()->postBidAdInfoRv : nullptr;
}
void AdRewardedHandler::ShowPostBid(Action<bool> callback, const std::string& placement) {
  // The recorded callback is not called on this path: OnPostBidEnded empties it after the
  // auction's ending has told the caller.
  Record(callback, placement);
  PostBidManager::I()->ShowRewardedAds(std::move(callback), placement);
}
void AdRewardedHandler::OnPostBidEnded() {
  _adapter->VideoRewardCallback = nullptr;
  _adapter->RewardedVideoShowing = false;
}

void AdRewardedHandler::OnLoaded() { BaseAdsAdapter::InternalEventOnRewardAdsChanged->Raise(ad->IsAdReady()); }
void AdRewardedHandler::OnClicked() { AdsListener::AdRewarded::OnAdClicked->Raise(); }
void AdRewardedHandler::OnDisplayed() {
  AdsListener::AdRewarded::OnAdDisplayed->Raise();
  _adapter->InterstitialShowing = _adapter->RewardedVideoShowing = true;
  // A reward left from an earlier video must not count for this one.
  mHaveRewarded = false;
}

void AdRewardedHandler::OnDisplayFailed() {
  Service<Crashlytics>().Log("ADS_REWARD_SHOW_FAIL");
  AdsManager::ResumeGame();
  // Taken out before it is called, so a callback that starts another video does not have its new
  // record wiped.
  if (const Action<bool> callback = std::exchange(_adapter->VideoRewardCallback, nullptr))
    Guard(callback.Owner(), "who waits for a video", [&] { callback(false); });
  _adapter->InterstitialShowing = _adapter->RewardedVideoShowing = mHaveRewarded = false;
  RequestManual();
}

void AdRewardedHandler::OnClosed() {
  AdsManager::ResumeGame();
  _adapter->StartRoutine(WaitForReward());
}

Routine AdRewardedHandler::WaitForReward() {
  if (!mHaveRewarded) {
    RestorePanel::Show("Loading...");
    // Waits at most 2 seconds, counted in frames: at 0.02 a frame that is about 100 of them. A
    // reward that arrives ends the wait early.
    for (float left = 2; !mHaveRewarded && (left -= Time::SmoothDelta()) > 0;) co_await EndOfFrame();
    RestorePanel::InstantHide();
  }
  Service<Crashlytics>().Log("ADS_REWARD_CLOSE");
  AwardRewardToUser();
  RequestManual();
}

// Reads and clears the reward flag in one step, so that one reward pays once. When no callback is
// recorded, neither the closed event nor a call follows.
void AdRewardedHandler::AwardRewardToUser() {
  const bool rewarded = std::exchange(mHaveRewarded, false);
  _adapter->RewardedVideoShowing = false;
  const Action<bool> callback = std::exchange(_adapter->VideoRewardCallback, nullptr);
  if (!callback) return;
  AdsListener::AdRewarded::OnAdClosed->Raise(rewarded, _adapter->RewardReason);
  Guard(callback.Owner(), "who waits for a video", [&] { callback(rewarded); });
}

// ---------------------------------------------------------------- interstitials

Shared<LevelPlayAd> AdInterstitialHandler::Create() { return Service<LevelPlaySdk>().CreateInterstitialAd(InterstitialAdUnitID); }
bool AdInterstitialHandler::UsesPreBid() const { return _apsAdapter && APSRemoteConfig::UseAPS && APSRemoteConfig::UseAPSInter; }
void AdInterstitialHandler::RequestPreBid() { _apsAdapter->RequestInterstitialAdsWithApsVideo(); }
void AdInterstitialHandler::RequestPostBid(double price) {
  if (PostBidManager::I()) PostBidManager::I()->RequestInterstitialAds(price);
}
bool AdInterstitialHandler::IsPostBidAvailable() const { return PostBidManager::I() && PostBidManager::I()->IsInterstitialAvailable(); }
std::optional<LevelPlayAdInfo>* AdInterstitialHandler::PostBidAdInfo() const {
  return PostBidManager::I() ? &PostBidManager::I()->postBidAdInfoInt : nullptr;
}
void AdInterstitialHandler::ShowPostBid(Action<bool> callback, const std::string& placement) {
  PostBidManager::I()->ShowInterstitialAds(std::move(callback), placement);
}
void AdInterstitialHandler::Record(Action<bool> callback, const std::string& placement) {
  _adapter->RecordInterstitial(std::move(callback), placement);
  // OnDisplayed and OnDisplayFailed end this wait with StopRoutine.
  AppResumeManager::StartWaitForAutoResume();
}
void AdInterstitialHandler::OnPostBidEnded() {
  _adapter->InterstitialEndCallback = nullptr;
  _adapter->InterstitialShowing = false;
}

void AdInterstitialHandler::OnClicked() { AdsListener::AdInterstitial::OnAdClicked->Raise(); }
void AdInterstitialHandler::OnDisplayed() {
  AppResumeManager::StopRoutine();
  Service<Crashlytics>().Log("ADS_INTERSTITIAL_SHOW_SUCCESS");
  AdsListener::AdInterstitial::OnAdDisplayed->Raise();
  _adapter->InterstitialShowing = true;
}

void AdInterstitialHandler::OnDisplayFailed() {
  AppResumeManager::StopRoutine();
  Service<Crashlytics>().Log("ADS_INTERSTITIAL_SHOW_FAIL");
  End(false);
}

void AdInterstitialHandler::OnClosed() {
  // The closed event is handed over to be raised in the delayed part, after the caller has been
  // told.
  End(true, [this] { AdsListener::AdInterstitial::OnAdClosed->Raise(_adapter->IntersReason); });
}

// The callback is copied, not taken out, so that the delayed part can compare. If the caller has
// begun another interstitial by then, the adapter holds a different callback, and that one is
// kept.
void AdInterstitialHandler::End(bool shown, std::function<void()> before) {
  const Action<bool> callback = _adapter->InterstitialEndCallback;
  if (callback) Guard(callback.Owner(), "who waits for an ad", [&] { callback(shown); });
  _adapter->Later(0.2f, [=, this] {
    if (before) before();
    if (_adapter->InterstitialEndCallback == callback) _adapter->InterstitialEndCallback = nullptr;   // another ad may have begun
    _adapter->InterstitialShowing = false;
    AdsManager::ResumeGame();
    RequestManual();
  });
}

void AdInterstitialHandler::OnTimeOutShowInter() {
  // InterstitialShowing is read on the main thread, after displayed events that were queued
  // earlier, so an ad that did appear is not ended here.
  OnMain([this] {
    if (!_adapter->InterstitialShowing) End(false);
  })();
}

}   // namespace AFramework::Ads
