/*
 * Requests Knorex bids, decides whether they beat the mediation, and follows the ads from display
 * to closing. A request clears the old result and price and loads the unit; the SDK's answer
 * returns through KnorexPrebid to OnRequestSuccess, which applies the winning rule and answers
 * with a price or -1. Full-screen shows keep a callback that a reward, a close or a timer settles.
 * Banners are shown and hidden through the SDK by their ad unit id.
 */
#include "game/ads/post_bid/knorex_handlers.h"

#include "game/ads/ads_listener.h"
#include "game/ads/mediation/ad_parameter_strategy_resolver.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"
#include "game/analytics/event_tracking.h"

namespace KvtSDK::PostBidSDK {

static PostBidRemoteConfigManager& Remote() { return PostBidManager::I()->RemoteConfig(); }

// ---------------------------------------------------------------- the bid

void KnorexPrebidAdHandler::RequestAds(PartnerAction, double bidValue, bool, const std::string&) {
  if (!KnorexPrebid->CheckCanUsePostBid(adType)) return KnorexPrebid->AnswerBid(adType, -1);
  AuctionResult.reset();
  KnorexPrebid->SetCurrentPrice(adType, 0);
  // A test banner has only the added amount to beat, since a mediation price of 0 makes the
  // multiplied part vanish.
  MediationPrice = adType == AdType::Banner && Remote().IsTestMode(Partner::Knorex) ? 0 : bidValue;
  // The SDK's ad object is created on the first permitted request; later ones only load it again.
  if (!std::exchange(AdCreated, true)) Create();
  Sdk().PrepareAdRequest();
  Load();
}

void KnorexPrebidAdHandler::OnRequestSuccess(const KnorexAuctionResult& result) {
  const bool isTest = Remote().IsTestMode(Partner::Knorex);
  // With a mediation price of 0.002, a multiplier of 1.1 and an added value of 0.5, the bar is
  // 0.0022 + 0.0005 = 0.0027. A bid of 0.003 wins and is answered as it is; 0.0025 is answered
  // with -1, and so is a bid equal to the bar. In test mode a full-screen ad answers 0.0027 * 1.2
  // = 0.00324 whatever it bid, and a banner does so only when it loses.
  const double toBeat = MediationPrice * Remote().GetMultiplyValue(adType) + Remote().GetAddValue(adType) / 1000;
  const bool wins = result.PriceValue > toBeat, isFake = isTest && (adType != AdType::Banner || !wins);
  if (wins || (isTest && adType != AdType::Banner)) AuctionResult = result;
  KnorexPrebid->AnswerBid(adType, static_cast<float>(isFake ? toBeat * 1.2 : wins ? result.PriceValue : -1));
}

// ---------------------------------------------------------------- the whole screen

bool KnorexFullScreenAdHandler::ShowAds(Action<bool> callback, const std::string& reason) {
  LocationShowAd = reason;
  if (!IsAvailable()) {
    if (callback) callback(false);
    return false;
  }
  endCallback = std::move(callback);
  IsRewarded() ? Sdk().ShowRewardedAd() : Sdk().ShowInterstitial();
  return true;
}

void KnorexFullScreenAdHandler::End(bool success) {
  // The field is emptied before the call, so whichever event comes first gives the answer and the
  // callback may start a new show.
  if (const Action<bool> callback = std::exchange(endCallback, nullptr)) callback(success);
}

Value KnorexFullScreenAdHandler::AdInfo(const KnorexAuctionResult& ad) const {
  KnorexAdInfo info;
  info.CreativeId = ad.BidID;
  info.AdFormat = PostBidPartner::GetFormatPaidAdsName(adType);
  info.AdNetwork = ad.DemandSource;
  return info;
}

void KnorexFullScreenAdHandler::RegisterEvents() {
  // These signals belong to the SDK and not to a single ad, so one registration serves all later
  // loads. Tying each listener to the owner matters because they capture a bare this.
  auto& events = IsRewarded() ? Sdk().Rewarded : Sdk().Interstitial;
  const Component* owner = KnorexPrebid.TryGet();
  const auto on = [=](Signal<KnorexAuctionResult>& signal, auto work) { signal.Add(Action<KnorexAuctionResult>(work).With(owner)); };
  on(events.OnAdDisplayedEvent, [this](const KnorexAuctionResult& ad) { OnDisplayed(ad); });
  on(events.OnAdClosedEvent, [this](const KnorexAuctionResult& ad) { OnClosed(ad); });
  on(events.OnAdClickedEvent, [this](const KnorexAuctionResult& ad) {
    EventTracking::TrackEventAdClick(AdInfo(ad));
    (IsRewarded() ? AdsListener::AdRewarded::OnAdClicked : AdsListener::AdInterstitial::OnAdClicked)->Raise();
  });
  events.OnAdLoadFailedEvent.Add(Action<std::string>([this](const std::string&) { OnRequestFailed(); }).With(owner));
  events.OnAdReceivedRewardEvent.Add(Action<>([this] {
                                       End(true);
                                       AdsListener::AdRewarded::OnAdClosed->Raise(true, LocationShowAd);
                                     }).With(owner));
}

void KnorexFullScreenAdHandler::OnDisplayed(const KnorexAuctionResult& ad) {
  KnorexPrebid->TrackPaidAdEvents(adType, ad);
  EventTracking::TrackEventAdStart(AdInfo(ad));
  (IsRewarded() ? AdsListener::AdRewarded::OnAdDisplayed : AdsListener::AdInterstitial::OnAdDisplayed)->Raise();
}

void KnorexFullScreenAdHandler::OnClosed(const KnorexAuctionResult& ad) {
  // Closing completes an interstitial. For a rewarded video only the reward event answers true,
  // and it may arrive on either side of the close.
  if (!IsRewarded()) End(true);
  EventTracking::TrackEventAdEnd(AdInfo(ad));
  if (!IsRewarded()) return AdsListener::AdInterstitial::OnAdClosed->Raise(LocationShowAd);
  if (endCallback)
    KnorexPrebid->Later(2, [this, unanswered = endCallback] {   // the reward may still come
      // If the reward arrived or a newer show began during the delay, the callbacks differ and
      // nothing is answered here.
      if (endCallback == unanswered) End(false);
    });
}

// ---------------------------------------------------------------- banners

void KnorexPrebidBannerAdHandler::Create() {
  Sdk().CreateBannerAd(AdUnitId, PostBidSDKUtilities::IsTablet() ? KnorexBannerSize::Size_728x90 : KnorexBannerSize::Size_320x50);
}

void KnorexPrebidBannerAdHandler::RegisterEvents() {
  Sdk().Banner.OnAdDisplayedEvent.Add(Action<KnorexAuctionResult>([this](const KnorexAuctionResult& ad) {
                                        KnorexPrebid->TrackPaidAdEvents(AdType::Banner, ad);
                                        EventLogger::TrackEvent("ADS_BANNER_SHOW");
                                        EventLogger::TrackEvent("ADS_BANNER_COMPLETE");
                                      }).With(KnorexPrebid.TryGet()));
  // Captures nothing, so unlike the listener above it needs no tie to the owner.
  Sdk().Banner.OnAdClickedEvent.Add([](const KnorexAuctionResult&) { EventLogger::TrackEvent("ADS_BANNER_CLICK"); });
}

bool KnorexPrebidBannerAdHandler::ShowBannerAds() {
  Sdk().ShowBannerAd(AdUnitId);
  return true;
}
bool KnorexPrebidBannerAdHandler::HideBannerAds() {
  // Also false until the SDK has been initialized, so no hide call reaches it before then.
  if (!KnorexPrebid->CheckCanUsePostBid(AdType::Banner)) return false;
  Sdk().HideBannerAd(AdUnitId);
  return true;
}

}   // namespace KvtSDK::PostBidSDK
