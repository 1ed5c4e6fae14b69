/*
 * Gives a source of ads its common behaviour. The public calls for each kind of ad narrow down to
 * three private ones, which look up that kind's handler through the virtual GetAdHandler and pass
 * the work on. Answers travel the other way: AnswerBid stores the price, then runs the callback
 * kept for that kind. The remaining methods turn steps of the auction into analytics events under
 * the partner's own tracking name, and report revenue to AppsFlyer.
 */
#include "game/ads/post_bid/post_bid_partner.h"

#include "game/ads/post_bid/event_logger.h"
#include "game/app/ip_detector.h"
#include "services/appsflyer/appsflyer_sdk.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(PostBidPartner)

// ---------------------------------------------------------------- to the handlers

void PostBidPartner::Request(AdType adType, PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) {
  // Without a handler the callback is dropped uncalled and the price stays as it was, so a caller
  // waiting for either gets no answer from here.
  if (const auto handler = GetAdHandler(adType)) handler->RequestAds(std::move(callback), bidValue, modifyBid, partner);
}
bool PostBidPartner::IsAvailable(AdType adType) const {
  const auto handler = GetAdHandler(adType);
  return handler && handler->IsAvailable();
}
bool PostBidPartner::Show(AdType adType, Action<bool> callback, const std::string& reason) {
  const auto handler = GetAdHandler(adType);
  // Without a handler the callback is dropped too: the false returned here is then the only sign,
  // and the caller has to go on by itself.
  return handler && handler->ShowAds(std::move(callback), reason);
}

void PostBidPartner::RequestRewardedAds(double bidValue, bool modifyBid, const std::string& partner) {
  // The full-screen kinds pass an empty callback, so a handler must check it before calling. Their
  // answer is announced by AnswerBid, through the callback members.
  Request(AdType::Rewarded, nullptr, bidValue, modifyBid, partner);
}
bool PostBidPartner::IsRewardedAdsAvailable() { return IsAvailable(AdType::Rewarded); }
bool PostBidPartner::ShowRewardedAds(Action<bool> callback, const std::string& reason) { return Show(AdType::Rewarded, std::move(callback), reason); }
void PostBidPartner::RequestInterstitialAds(double bidValue, bool modifyBid, const std::string& partner) {
  Request(AdType::Interstitial, nullptr, bidValue, modifyBid, partner);
}
bool PostBidPartner::IsInterstitialAvailable() { return IsAvailable(AdType::Interstitial); }
bool PostBidPartner::ShowInterstitialAds(Action<bool> callback, const std::string& reason) {
  return Show(AdType::Interstitial, std::move(callback), reason);
}
void PostBidPartner::RequestBannerAds(PartnerAction callback, double bidValue, bool modifyBid, const std::string& partner) {
  Request(AdType::Banner, std::move(callback), bidValue, modifyBid, partner);
}

std::string PostBidPartner::GetAdPlacement(AdType adType) const {
  // A banner gets an empty placement even when it has a handler, the same result as a kind without
  // one.
  const auto handler = adType == AdType::Banner ? nullptr : GetAdHandler(adType);
  return handler ? handler->LocationShowAd : "";
}

// ---------------------------------------------------------------- prices and reports

void PostBidPartner::SetCurrentPrice(AdType adType, float price) {
  // The price comes as a float and is kept as a double: 0.1 is stored as about 0.1000000015. Don't
  // compare it for equality with a bid that was a double from the start.
  switch (adType) {
    case AdType::Rewarded: currentRvPrice = price; break;
    case AdType::Interstitial: currentInterPrice = price; break;
    case AdType::Banner: currentBanPrice = price; break;
  }
}

void PostBidPartner::AnswerBid(AdType adType, float price) {
  // The price must be in place before the callback runs: 0 means still waiting, so a listener
  // checking whether everybody has answered would otherwise count this partner as missing.
  SetCurrentPrice(adType, price);
  const PartnerAction& returned = adType == AdType::Rewarded       ? bidRvReturnedCallback
                                  : adType == AdType::Interstitial ? bidInterReturnedCallback
                                                                   : bidBanReturnedCallback;
  if (returned) returned(this);
}

std::string PostBidPartner::GetFormatTrackingName(AdType adType) {
  return adType == AdType::Rewarded ? "rv" : adType == AdType::Interstitial ? "int" : "ban";
}
std::string PostBidPartner::GetFormatPaidAdsName(AdType adType) {
  switch (adType) {
    case AdType::Rewarded: return "rewarded_video";
    case AdType::Interstitial: return "interstitial";
    case AdType::Banner: return "banner";
  }
  // Reached only by a value outside the enum; GetFormatTrackingName would call the same value
  // "ban".
  return "unknown";
}

void PostBidPartner::TrackSend(AdType adType, double bidValue, const std::string& bidFromPartner) {
  EventLogger::TrackEvent(
      "postbid_send",
      {{"format", GetFormatTrackingName(adType)}, {"partner", GetTrackingName()}, {"bid_from_partner", bidFromPartner}, {"bid_value", bidValue}});
}
void PostBidPartner::TrackResponse(AdType adType, bool success, double bidValue, double bidResponse, const std::string& bidFromPartner,
                                   const std::string& reason) {
  // The reason is sent even when empty, so successes and failures carry the same set of
  // parameters.
  EventLogger::TrackEvent("postbid_response", {{"format", GetFormatTrackingName(adType)},
                                               {"result", success ? "success" : "fail"},
                                               {"partner", GetTrackingName()},
                                               {"bid_response", bidResponse},
                                               {"bid_from_partner", bidFromPartner},
                                               {"bid_value", bidValue},
                                               {"reason", reason}});
}
void PostBidPartner::TrackShown(AdType adType, double bidValue, double winBidValue, const std::string& bidFromPartner) {
  EventLogger::TrackEvent("postbid_shown", {{"format", GetFormatTrackingName(adType)},
                                            {"partner", GetTrackingName()},
                                            {"win_bid_value", winBidValue},
                                            {"bid_from_partner", bidFromPartner},
                                            {"bid_value", bidValue}});
}
void PostBidPartner::TrackRevenue(AdType adType, double revenue, const std::string& adNetwork) {
  const AppsflyerEventLogger::Texts extra{{"ad_type", GetFormatPaidAdsName(adType)}, {"af_quantity", "1"}};
  const auto place = IPDetector::Instance();
  // The detector may not exist or may not know the country yet. The key is then left out instead
  // of being sent empty.
  if (place && !place->GetCountryCode().empty()) extra.Set("country", place->GetCountryCode());
  // The amount is labelled as dollars without any conversion, so callers must pass dollars. The
  // quantity is fixed at 1, so one call stands for one showing.
  EventLogger::TrackROI360AF(extra, revenue, adNetwork, "USD", AppsFlyerMediationNetwork::Custom);
}

}   // namespace KvtSDK::PostBidSDK
