/*
 * Loads, shows and reports AdMob ads. For full screen ads, RequestAds computes the floor and
 * starts a load, OnAnswer keeps the result and hooks up its events, and ShowAds takes a callback
 * that the first deciding event answers through End. isLoading spans this path, so one ad at a
 * time is loaded and waiting. Banners work with one lasting view: each request loads into it
 * again, and its load events answer the auction.
 */
#include "game/ads/post_bid/admob_handlers.h"

#include "engine/device/store.h"
#include "game/ads/ads_listener.h"
#include "game/ads/post_bid/ads_monitor_listener.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"

namespace KvtSDK::PostBidSDK {

static PostBidRemoteConfigManager& Remote() { return PostBidManager::I()->RemoteConfig(); }
static const AdmobDynamicFloorSetting& Ids() { return PostBidManager::I()->Config().AdmobDynamicFloorSetting; }

// ---------------------------------------------------------------- the whole screen

void AdmobFullScreenAdHandler::RequestAds(PartnerAction, double bidValue, bool modifyBid, const std::string& partner) {
  // A waiting ad also stops a request here, since isLoading stays true after a successful load.
  if (!AdmobDynamicFloor->CheckCanUsePostBid(adType) || isLoading) return;
  currentPartner = partner;
  if (ad) std::exchange(ad, nullptr)->Destroy();
  // Test mode asks with a price of 0, which FloorOf turns into a floor of "0", so the bid doesn't
  // hold back test ads.
  MediationPrice = Remote().IsTestMode(Partner::Admob) ? 0 : bidValue;
  const auto floor = AdmobDynamicFloor::FloorOf(adType, MediationPrice, modifyBid);
  // Without a floor nothing is sent and isLoading stays false, so the next request can try again.
  if (!floor) return;
  AdmobDynamicFloor->TrackSend(adType, MediationPrice, currentPartner);
  isLoading = true;
  currentId = ChooseId();
  Load(currentId, *floor).Then(AdmobDynamicFloor.TryGet(), [this](const Task<Shared<AdMobFullScreenAd>>& task) { OnAnswer(task); });
}

void AdmobFullScreenAdHandler::OnAnswer(const Task<Shared<AdMobFullScreenAd>>& task) {
  const bool success = task.Succeeded() && task.Result();
  AdmobDynamicFloor->TrackResponse(adType, success, MediationPrice, 0, currentPartner, success ? "" : task.Error());
  ad = success ? task.Result() : nullptr;
  // Stays true on success: the ad now waits, and a new request would destroy it. A failure opens
  // the way for the next request.
  isLoading = success;
  if (!success) return;
  OnLoaded();
  RegisterEvents();
}

bool AdmobFullScreenAdHandler::ShowAds(Action<bool> callback, const std::string& reason) {
  if (!ad || !ad->CanShowAd()) {
    if (callback) callback(false);
    return false;
  }
  // Set before Show, since the ad's events answer through it and may come at any time after.
  endCallback = std::move(callback);
  LocationShowAd = reason;
  ad->Show(Action<bool>([this](bool rewarded) { End(rewarded); }).With(AdmobDynamicFloor.TryGet()));
  return true;
}

bool AdmobFullScreenAdHandler::IsAvailable() { return AdmobDynamicFloor->CheckCanUsePostBid(adType) && ad && ad->CanShowAd(); }

// The impression, the close, a failure and the result of Show can each end the same show. Taking
// the callback out first lets just the first of them answer, and leaves room for a new show
// started inside the callback.
void AdmobFullScreenAdHandler::End(bool success) {
  if (const Action<bool> callback = std::exchange(endCallback, nullptr)) callback(success);
}

void AdmobFullScreenAdHandler::RegisterEvents() {
  const Component* owner = AdmobDynamicFloor.TryGet();
  const auto on = [=](auto& signal, auto call) { signal.Add(std::decay_t<decltype(call)>(call).With(owner)); };
  const bool isRewarded = adType == AdType::Rewarded;
  on(ad->OnAdPaid, Action<AdMobValue>([this](const AdMobValue& value) {
       AdmobDynamicFloor->TrackPaidAdEvents(value, currentId, adType, ad->GetMediationAdapterClassName());
       AdmobDynamicFloor->TrackShown(adType, MediationPrice, static_cast<float>(static_cast<double>(value.Value) / 1e6), currentPartner);
     }));
  // The impression settles the show with true, so a close after it finds no callback to answer. It
  // also frees the handler for the next request.
  on(ad->OnAdImpressionRecorded, Action<>([=, this] {
       isLoading = false;
       End(true);
       isRewarded ? AdsListener::AdRewarded::OnAdClosed->Raise(true, LocationShowAd) : AdsListener::AdInterstitial::OnAdClosed->Raise(LocationShowAd);
     }));
  on(ad->OnAdClicked, Action<>([=] { (isRewarded ? AdsListener::AdRewarded::OnAdClicked : AdsListener::AdInterstitial::OnAdClicked)->Raise(); }));
  on(ad->OnAdFullScreenContentOpened,
     Action<>([=] { (isRewarded ? AdsListener::AdRewarded::OnAdDisplayed : AdsListener::AdInterstitial::OnAdDisplayed)->Raise(); }));
  on(ad->OnAdFullScreenContentClosed, Action<>([=, this] {
       isLoading = false;
       if (!endCallback) return;
       if (!isRewarded) return End(false);
       owner->Later(2, [this, unanswered = endCallback] {   // the reward may still come
         // The comparison makes sure that the same show is still waiting, not a later one with its
         // own callback.
         if (endCallback == unanswered) End(false);
       });
     }));
  on(ad->OnAdFullScreenContentFailed, Action<std::string>([this](const std::string&) {
       isLoading = false;
       End(false);
     }));
}

// ---------------------------------------------------------------- interstitials

const List<std::string>& AdmobInterstitialAdHandler::GetIds() const { return Ids().AndroidInterstitialIds; }
void AdmobInterstitialAdHandler::UpdateKeyAdIndex() { mCurrentInterIdx = Store::GetInt(KEY_CURRENT_INTER_IDX, mCurrentInterIdx); }

// A step below 1 turns rotation off. A stored turn beyond the end of the list, as when the list
// got shorter, starts over at 0.
std::string AdmobInterstitialAdHandler::ChooseId() {
  if (Remote().GetRotateStep(adType) < 1) return GetIds().First();
  if (mCurrentInterIdx < 0 || mCurrentInterIdx >= GetIds().Count()) mCurrentInterIdx = 0;
  return GetIds()[mCurrentInterIdx];
}

void AdmobInterstitialAdHandler::OnLoaded() {
  const int step = Remote().GetRotateStep(adType);
  // Only loads that succeed count. With a step of 2 and three units, loads 1 and 2 use unit 0,
  // loads 3 and 4 unit 1, loads 5 and 6 unit 2, and then it is unit 0 again.
  if (step < 1 || ++mCurrentInterSteps < step) return;
  mCurrentInterSteps = 0;
  mCurrentInterIdx = (mCurrentInterIdx + 1) % GetIds().Count();
  Store::SetInt(KEY_CURRENT_INTER_IDX, mCurrentInterIdx);
}

// ---------------------------------------------------------------- rewarded videos

const List<std::string>& AdmobRewardedAdHandler::GetIds() const { return Ids().AndroidRewardedIds; }

Task<Shared<AdMobFullScreenAd>> AdmobRewardedAdHandler::Load(const std::string& id, const Map<std::string, std::string>& extras) {
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateAdFormatStatus, BiddingStrategy::PostBid, Partner::Admob, adType, Status::Loading, "", "");
  return Service<GoogleMobileAds>().LoadRewardedAd(id, extras);
}

// ---------------------------------------------------------------- banners

const List<std::string>& AdmobBannerAdHandler::GetIds() const { return Ids().AndroidBannerIds; }

// Unlike the full screen ads, a banner request answers its callback: with null at once when AdMob
// can't be used or the floor is too low, else when the view tells of its load.
void AdmobBannerAdHandler::RequestAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string&) {
  if (!AdmobDynamicFloor->CheckCanUsePostBid(AdType::Banner)) return callback ? callback(nullptr) : void();
  MediationPrice = bidValue;
  _mBannerLoadedCallback = std::move(callback);
  _bannerViewReady = false;
  if (!_bannerView) CreateView();
  const auto floor = AdmobDynamicFloor::FloorOf(AdType::Banner, Remote().IsTestMode(Partner::Admob) ? 0 : bidValue, modifyBid);
  if (!floor) return Answer(false);
  _bannerView->Hide();
  _bannerView->LoadAd(*floor);
}

void AdmobBannerAdHandler::Answer(bool isLoaded) {
  // Set before the callback, which may show the banner at once. The callback is kept, so a further
  // load of the same view calls it again.
  _bannerViewReady = isLoaded;
  if (_mBannerLoadedCallback) _mBannerLoadedCallback(isLoaded ? Ref<PostBidPartner>(AdmobDynamicFloor) : nullptr);
}

void AdmobBannerAdHandler::CreateView() {
  // The view stays with the first unit; banners don't rotate.
  _bannerView = Service<GoogleMobileAds>().CreateBannerView(GetIds().First(),
                                                            PostBidSDKUtilities::IsTablet() ? AdMobBannerSize::Leaderboard : AdMobBannerSize::Banner);
  const Component* owner = AdmobDynamicFloor.TryGet();
  _bannerView->OnBannerAdLoaded.Add(Action<>([this] { Answer(true); }).With(owner));
  _bannerView->OnBannerAdLoadFailed.Add(Action<std::string>([this](const std::string&) { Answer(false); }).With(owner));
  _bannerView->OnAdPaid.Add(Action<AdMobValue>([this](const AdMobValue& value) {
                              AdmobDynamicFloor->TrackPaidAdEvents(value, GetIds().First(), AdType::Banner,
                                                                   _bannerView->GetMediationAdapterClassName());
                              EventLogger::TrackEvent("ADS_BANNER_COMPLETE");
                            }).With(owner));
  _bannerView->OnAdImpressionRecorded.Add([] { EventLogger::TrackEvent("ADS_BANNER_SHOW"); });
  _bannerView->OnAdClicked.Add([] { EventLogger::TrackEvent("ADS_BANNER_CLICK"); });
}

bool AdmobBannerAdHandler::ShowBannerAds() {
  if (!_bannerView || !_bannerViewReady) return false;
  _bannerView->Show();
  return true;
}
bool AdmobBannerAdHandler::HideBannerAds() {
  if (_bannerView) _bannerView->Hide();
  return true;
}
void AdmobBannerAdHandler::DestroyAd() {
  if (_bannerView) std::exchange(_bannerView, nullptr)->Destroy();
}

}   // namespace KvtSDK::PostBidSDK
