/*
 * Runs auctions for full-screen ads and banners and reports their outcome to the owning partner
 * object. A request sets the stored price to 0, drops the previous ad, creates a new one, hooks
 * its events and loads it with a price floor. Replies from the SDK pass through OnMain, and a
 * price or -1 then goes back to the owner. A full-screen ad answers as soon as its auction
 * succeeds, a banner once its view has loaded. A full-screen show keeps the caller's callback
 * until an event settles it.
 */
#include "game/ads/post_bid/bid_machine_handlers.h"

#include "engine/base/random.h"
#include "game/ads/ads_listener.h"
#include "game/ads/mediation/ad_parameter_strategy_resolver.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"
#include "game/analytics/event_tracking.h"
#include "game/core/main_thread_dispatcher.h"

namespace KvtSDK::PostBidSDK {

namespace {

const BidMachineDirectSetting& Ids() { return PostBidManager::I()->Config().BidMachineDirectSetting; }
bool IsTestMode() { return PostBidManager::I()->RemoteConfig().IsTestMode(Partner::BidMachine); }
float FakePrice(double mediationPrice) { return static_cast<float>(mediationPrice) * LooksRandom().Range(1.02f, 1.05f); }

// The exchange calls from a thread of its own; the work is done on the main one, unless its owner has gone.
template <class... Args, class F>
Action<Args...> OnMain(const Ref<BidMachineDirect>& owner, F work) {
  // The outer action runs on the SDK's thread and only queues; the queued one is tied to the owner
  // through the watch. The work passed in captures a bare this, which the tie to the owner
  // protects.
  return Action<Args...>(
      [watch = Watch(owner.TryGet()), work](Args... args) { MainThreadDispatcher::Enqueue(Action<>([=] { work(args...); }).With(watch.Get())); });
}

}   // namespace

// ---------------------------------------------------------------- the whole screen

void BidMachineFullScreenAdHandler::RequestAds(PartnerAction, double bidValue, bool modifyBid, const std::string& partner) {
  // A refusal is an answer too: PostBidManager takes a price of 0 as pending, so -1 is what tells
  // it that this partner is done.
  if (!BidMachineDirect->CheckCanUsePostBid(adType)) return BidMachineDirect->AnswerBid(adType, -1);
  const bool isRewarded = adType == AdType::Rewarded;
  MediationPrice = bidValue;
  BidMachineDirect->SetCurrentPrice(adType, 0);
  DestroyAd();

  auto& sdk = Service<BidMachineSdk>();
  ad = isRewarded ? sdk.CreateRewardedAd() : sdk.CreateInterstitialAd();
  // Listeners go on before Load, so that no event of the new ad is missed. They belong to this one
  // ad object, which is why each request adds them again.
  RegisterEvents();
  BidMachineRequest request;
  request.PlacementId = isRewarded ? Ids().RewardedPlacementId() : Ids().InterstitialPlacementId();
  request.PriceFloor = BidMachineDirect->FloorOf(adType, bidValue, modifyBid);
  request.CustomParams = {{"mediation_mode", "pdb_is"}};
  request.LoadingTimeOut = isRewarded ? 10'000 : 5000;
  request.OnRequestSuccess = OnMain<BidMachineAuctionResult>(BidMachineDirect, [this](const auto& result) { OnRequestSuccess(result); });
  request.OnRequestFailed = OnMain(BidMachineDirect, [this] { OnRequestFailed(); });
  request.OnRequestExpired = OnMain(BidMachineDirect, [this] { BidMachineDirect->AnswerBid(adType, -1); });
  ad->Load(request);
  BidMachineDirect->TrackSend(adType, MediationPrice, partner);
}

void BidMachineFullScreenAdHandler::OnRequestSuccess(const BidMachineAuctionResult& result) {
  auctionResult = result;
  // The auction's price is divided by 1000 before it is compared with the mediation's: 2.5 becomes
  // 0.0025.
  const float price = IsTestMode() ? FakePrice(MediationPrice) : static_cast<float>(result.Price / 1000);
  BidMachineDirect->AnswerBid(adType, price);
  BidMachineDirect->TrackResponse(adType, true, MediationPrice, price, BidMachineDirect::BidFromPartner);
}

void BidMachineFullScreenAdHandler::OnRequestFailed() {
  BidMachineDirect->AnswerBid(adType, -1);
  BidMachineDirect->TrackResponse(adType, false, MediationPrice, 0, BidMachineDirect::BidFromPartner);
}

void BidMachineFullScreenAdHandler::DestroyAd() {
  if (ad) std::exchange(ad, nullptr)->Destroy();
}

bool BidMachineFullScreenAdHandler::ShowAds(Action<bool> callback, const std::string& reason) {
  LocationShowAd = reason;
  if (!IsAvailable()) {
    if (callback) callback(false);
    return false;
  }
  // Stored before Show, since the events that answer it can follow from that call. With no ad
  // ready the caller has already had its false, and an older callback is left untouched.
  endCallback = std::move(callback);
  ad->Show();
  return true;
}

void BidMachineFullScreenAdHandler::End(bool success) {
  // Taking the callback out before calling it turns later calls into no-ops, and lets the callback
  // start another show without its new callback being wiped.
  if (const Action<bool> callback = std::exchange(endCallback, nullptr)) callback(success);
}

Value BidMachineFullScreenAdHandler::AdInfo() const {
  if (!auctionResult) return {};
  BidMachineAdInfo info;
  info.CreativeId = auctionResult->CreativeID;
  info.AdFormat = PostBidPartner::GetFormatPaidAdsName(adType);
  info.AdNetwork = auctionResult->DemandSource;
  return info;
}

void BidMachineFullScreenAdHandler::RegisterEvents() {
  const bool isRewarded = adType == AdType::Rewarded;
  const auto on = [this](Signal<>& signal, auto work) { signal.Add(OnMain(BidMachineDirect, work)); };
  on(ad->OnShown, [=] { (isRewarded ? AdsListener::AdRewarded::OnAdDisplayed : AdsListener::AdInterstitial::OnAdDisplayed)->Raise(); });
  on(ad->OnImpression, [this] {
    BidMachineDirect->TrackPaidAdEvents(adType, auctionResult);
    EventTracking::TrackEventAdStart(AdInfo());
  });
  on(ad->OnClicked, [=, this] {
    EventTracking::TrackEventAdClick(AdInfo());
    (isRewarded ? AdsListener::AdRewarded::OnAdClicked : AdsListener::AdInterstitial::OnAdClicked)->Raise();
  });
  on(ad->OnShowFailed, [this] { End(false); });
  on(ad->OnRewarded, [this] {
    End(true);
    AdsListener::AdRewarded::OnAdClosed->Raise(true, LocationShowAd);
  });
  on(ad->OnClosed, [this] { OnClosed(); });
}

void BidMachineFullScreenAdHandler::OnClosed() {
  const bool isRewarded = adType == AdType::Rewarded;
  // An interstitial counts as a success once it closes. A rewarded video succeeds through
  // OnRewarded, so closing alone must not answer true.
  if (!isRewarded) End(true);
  if (auctionResult) BidMachineDirect->TrackShown(adType, MediationPrice, auctionResult->Price / 1000, BidMachineDirect::BidFromPartner);
  EventTracking::TrackEventAdEnd(AdInfo());
  if (!isRewarded) return AdsListener::AdInterstitial::OnAdClosed->Raise(LocationShowAd);
  // The reward may still come. Whoever waits for the end of the ad hears of it in any case.
  if (endCallback)
    BidMachineDirect->Later(2, [this, unanswered = endCallback] {
      // The comparison keeps this timer off a newer show: if the reward came and another video
      // began meanwhile, endCallback differs and stays pending.
      if (endCallback == unanswered) End(false);
    });
}

// ---------------------------------------------------------------- banners

void BidMachineBannerAdHandler::RequestAds(PartnerAction, double bidValue, bool modifyBid, const std::string& partner) {
  if (!BidMachineDirect->CheckCanUsePostBid(AdType::Banner)) return BidMachineDirect->AnswerBid(AdType::Banner, -1);
  MediationPrice = bidValue;
  _bannerViewReady = _bannerShowWhenReady = isAnswered = false;
  BidMachineDirect->SetCurrentPrice(AdType::Banner, 0);
  DestroyAd();

  _bannerView = Service<BidMachineSdk>().CreateBannerView();
  // Kept for comparison only: a load event still queued for a destroyed view must not mark the new
  // one as ready.
  const auto* view = _bannerView.Get();
  _bannerView->OnLoaded.Add(OnMain(BidMachineDirect, [this, view] {
    if (!_bannerView || view != _bannerView.Get()) return;   // of an earlier request
    _bannerViewReady = isAnswered = true;
    if (BidMachineDirect->bidBanReturnedCallback) BidMachineDirect->bidBanReturnedCallback(BidMachineDirect);
  }));
  _bannerView->OnLoadFailed.Add(OnMain(BidMachineDirect, [this] { Refuse(); }));
  _bannerView->OnExpired.Add(OnMain(BidMachineDirect, [this] { Refuse(); }));
  _bannerView->OnImpression.Add(OnMain(BidMachineDirect, [this] { BidMachineDirect->TrackPaidAdEvents(AdType::Banner, _bannerAuctionResult); }));

  BidMachineRequest request;
  request.BannerSize = PostBidSDKUtilities::IsTablet() ? BidMachineBannerSize::Size_728x90 : BidMachineBannerSize::Size_320x50;
  request.PlacementId = Ids().BannerPlacementId();
  request.PriceFloor = IsTestMode() ? 0 : BidMachineDirect->FloorOf(AdType::Banner, bidValue, modifyBid);
  request.CustomParams = {{"mediation_mode", "pdb_is"}};
  request.LoadingTimeOut = 5000;
  request.OnRequestSuccess = OnMain<BidMachineAuctionResult>(BidMachineDirect, [this](const auto& result) { OnRequestSuccess(result); });
  request.OnRequestFailed = OnMain(BidMachineDirect, [this] {
    Refuse();
    BidMachineDirect->TrackResponse(AdType::Banner, false, MediationPrice, 0, BidMachineDirect::BidFromPartner);
  });
  request.OnRequestExpired = OnMain(BidMachineDirect, [this] { Refuse(); });
  _bannerView->Load(request);
  BidMachineDirect->TrackSend(AdType::Banner, MediationPrice, partner);
}

void BidMachineBannerAdHandler::OnRequestSuccess(const BidMachineAuctionResult& result) {   // the bid counts once the picture is there
  _bannerAuctionResult = result;
  float price = static_cast<float>(result.Price / 1000);
  if (IsTestMode()) {
    // Without a mediation price the fake one is built on 0.01 and comes to 0.0102 to 0.0105. Built
    // on 0 it would be 0, which reads as still pending.
    price = FakePrice(MediationPrice > 0 ? MediationPrice : 0.01);
    Utilities::Log("PDB - Ban - fake price " + ToText(price));
  }
  BidMachineDirect->SetCurrentPrice(AdType::Banner, price);
  BidMachineDirect->TrackResponse(AdType::Banner, true, MediationPrice, price, BidMachineDirect::BidFromPartner);
}

void BidMachineBannerAdHandler::Refuse() {
  // One request can fail in several ways, such as a failed request followed by an expiry. The
  // first failure sends -1 and sets the flag, and the rest are ignored. A successful load sets the
  // flag as well.
  if (!std::exchange(isAnswered, true)) BidMachineDirect->AnswerBid(AdType::Banner, -1);
}

bool BidMachineBannerAdHandler::ShowBannerAds() {
  _bannerShowWhenReady = true;
  if (!_bannerView || !_bannerViewReady) return false;
  _bannerView->Show();
  _bannerShowWhenReady = false;
  return true;
}
bool BidMachineBannerAdHandler::HideBannerAds() {
  if (!_bannerViewReady) return false;
  if (_bannerView) _bannerView->Hide();
  return true;
}
void BidMachineBannerAdHandler::DestroyAd() {
  // Emptying the field also makes load events still queued for the old view fail the comparison in
  // RequestAds.
  if (_bannerView) std::exchange(_bannerView, nullptr)->Destroy();
}

}   // namespace KvtSDK::PostBidSDK
