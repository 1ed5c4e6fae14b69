/*
 * Runs a second auction after the mediation's, among the partners and an ad source with a dynamic
 * floor. Once the remote config is there, the partners start one by one. A request sends the
 * mediation's price to each partner, whose answer comes back through a callback that keeps the
 * highest bid. When all have answered, the dynamic floor is asked to beat the best of them, or the
 * mediation's price if none bid. Showing prefers the floor's ad and falls back on the best
 * partner.
 */
#include "game/ads/post_bid/post_bid_manager.h"

#include "game/ads/post_bid/ads_monitor_listener.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(PostBidManager, FIELDS(_config, admobDynamicFloor, partners))

static constexpr const char* kMediation = "mediation";

// ---------------------------------------------------------------- start

void PostBidManager::OnCreate() {
  instance = this;
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::Mediation, Status::Loading, Partner::None);
  StartRoutine(WaitForRemoteConfig());
  // The callbacks are in place before any partner can bid, because StartPartners waits for the end
  // of a frame before its first Init.
  for (const Ref<PostBidPartner>& partner : partners) {
    partner->bidInterReturnedCallback = PartnerAction(this, &PostBidManager::OnInterBidReturned);
    partner->bidRvReturnedCallback = PartnerAction(this, &PostBidManager::OnRvBidReturned);
    partner->bidBanReturnedCallback = PartnerAction(this, &PostBidManager::OnBannerBidReturned);
  }
}

Routine PostBidManager::WaitForRemoteConfig() {
  co_await Until([] { return *FirebaseRemoteConfigMgr::isFinish; });
  // The config has to be read before the partners start, since they look up their test mode and
  // enabled formats in it.
  _remoteConfig.FetchData();
  StartRoutine(StartPartners());
  EventLogger::Init();
  AdsMonitorListener::Tell(AdsMonitorListener::OnRemoteConfigUpdated, _remoteConfig.ToJson());
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBannerRefreshInfo, *FirebaseRemoteConfigMgr::bannerManualEnable,
                           *FirebaseRemoteConfigMgr::bannerManualRefreshRate);
}

Routine PostBidManager::StartPartners() {
  admobDynamicFloor->Init();
  co_await EndOfFrame();
  // Iterates over a copy, because the routine is suspended inside the loop and a change to the
  // list meanwhile would invalidate its iterators. Waiting a frame after each Init spreads the
  // cost of starting.
  for (const Ref<PostBidPartner>& partner : std::vector(partners)) {
    partner->Init();
    co_await EndOfFrame();
  }
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::Mediation, Status::Loaded, Partner::None);
}

// ---------------------------------------------------------------- interstitials and rewarded videos

void PostBidManager::Request(Format& format, double bidValue) {
  if (!_remoteConfig.IsEnabled(format.adType)) return;
  format.mediationPrice = bidValue;
  (admobDynamicFloor.Get()->*format.clear)();
  const bool usesPartners = _remoteConfig.IsUsePartner(format.adType);
  // With no partner to wait for, the floor is asked at once, with the mediation's price as the one
  // to beat.
  if (UsesFloor() && (!usesPartners || partners.empty())) return (admobDynamicFloor.Get()->*format.request)(bidValue, true, kMediation);
  if (!usesPartners) return;
  // Reset before the loop, since a partner that cannot bid may answer from within its request
  // call.
  format.highest = nullptr;
  for (const Ref<PostBidPartner>& partner : partners) {
    (partner.Get()->*format.clear)();
    (partner.Get()->*format.request)(bidValue, true, kMediation);
  }
}

bool PostBidManager::IsComplete(double (PostBidPartner::*price)()) const {
  // 0 means still waiting and -1 means refused: 0.004, -1 and 0 are incomplete, while 0.004, -1
  // and 0.002 are complete.
  return std::all_of(partners.begin(), partners.end(), [=](const Ref<PostBidPartner>& partner) { return (partner.Get()->*price)() != 0; });
}

void PostBidManager::OnBidReturned(Format& format, const Ref<PostBidPartner>& partner) {
  const auto priceOf = [&](const Ref<PostBidPartner>& one) { return (one.Get()->*format.price)(); };
  // On equal prices the partner that answered first stays ahead.
  if (!format.highest || priceOf(partner) > priceOf(format.highest)) format.highest = partner;
  if (!UsesFloor() || !IsComplete(format.price)) return;
  const double best = priceOf(format.highest);
  // With bids of 0.003 and 0.005 the floor is asked at 0.005, unmodified and in the winner's name.
  // If all refuse, best is -1 and the mediation's price is used, with modification allowed.
  if (best > 0)
    (admobDynamicFloor.Get()->*format.request)(best, false, format.highest->GetTrackingName());
  else
    (admobDynamicFloor.Get()->*format.request)(format.mediationPrice, true, kMediation);
}

bool PostBidManager::IsAvailable(Format& format, const std::optional<LevelPlayAdInfo>& mediationAd) {
  if (!_remoteConfig.IsEnabled(format.adType)) return false;
  if (UsesFloor() && (admobDynamicFloor.Get()->*format.isAvailable)()) return true;
  if (!_remoteConfig.IsUsePartner(format.adType) || !format.highest || !(format.highest.Get()->*format.isAvailable)()) return false;
  // A partner's ad must pay strictly more than the mediation's. Without a mediation ad, or without
  // a known revenue for it, being ready is enough.
  return !mediationAd || !mediationAd->revenue || (format.highest.Get()->*format.price)() > *mediationAd->revenue;
}

void PostBidManager::Show(Format& format, Action<bool> callback, const std::string& reason) {
  // Keeps the preference of IsAvailable but compares no price with the mediation's, so that has to
  // be asked beforehand.
  if (UsesFloor() && (admobDynamicFloor.Get()->*format.isAvailable)())
    (admobDynamicFloor.Get()->*format.show)(std::move(callback), reason);
  else if (_remoteConfig.IsUsePartner(format.adType) && format.highest && (format.highest.Get()->*format.isAvailable)())
    (format.highest.Get()->*format.show)(std::move(callback), reason);
}

// ---------------------------------------------------------------- banners

bool PostBidManager::RequestBannerAds(PartnerAction callback, double bidValue) {
  if (!_remoteConfig.IsEnabled(AdType::Banner)) return false;
  _mediationBanPrice = bidValue;
  const bool usesPartners = _remoteConfig.IsUsePartner(AdType::Banner);
  if (UsesFloor() && (!usesPartners || partners.empty())) {
    admobDynamicFloor->RequestBannerAds(std::move(callback), bidValue, true, kMediation);
    return true;
  }
  if (!usesPartners) return false;
  _highestBanPartner = nullptr;
  // Kept for OnBannerBidReturned, which answers it once the whole round is complete.
  _banCallback = callback;
  for (const Ref<PostBidPartner>& partner : partners) partner->RequestBannerAds(callback, bidValue, true, kMediation);
  return true;
}

void PostBidManager::OnBannerBidReturned(Ref<PostBidPartner> partner) {
  if (!_highestBanPartner || partner->GetCurrentBanPrice() > _highestBanPartner->GetCurrentBanPrice()) _highestBanPartner = partner;
  if (!IsComplete(&PostBidPartner::GetCurrentBanPrice)) return;
  const double best = _highestBanPartner->GetCurrentBanPrice();
  // The highest partner may merely have refused with -1, so only a positive price makes a winner.
  const Ref<PostBidPartner> winner = best > 0 ? _highestBanPartner : nullptr;
  // The copy ties this round to its own callback, even if a new request replaces the field before
  // the floor answers.
  const PartnerAction answer = _banCallback;
  if (!UsesFloor()) return answer ? answer(winner) : void();
  // The floor's ad goes first if there is one; otherwise the partners' winner is passed on, which
  // is null when nobody bid.
  const PartnerAction orWinner = [=](Ref<PostBidPartner> admob) {
    if (answer) answer(admob ? admob : winner);
  };
  if (winner)
    admobDynamicFloor->RequestBannerAds(orWinner, best, false, winner->GetTrackingName());
  else
    admobDynamicFloor->RequestBannerAds(orWinner, _mediationBanPrice, true, kMediation);
}

bool PostBidManager::ShowBannerAds() {
  if (!_remoteConfig.IsEnabled(AdType::Banner)) return false;
  if (UsesFloor()) return admobDynamicFloor->ShowBannerAds();
  return _remoteConfig.IsUsePartner(AdType::Banner) && _highestBanPartner && _highestBanPartner->ShowBannerAds();
}

bool PostBidManager::HideBannerAds(const Ref<PostBidPartner>& exclude) {
  for (const Ref<PostBidPartner>& partner : partners)
    if (partner != exclude) partner->HideBannerAds();
  admobDynamicFloor->HideBannerAds();
  return true;
}

bool PostBidManager::CanUsePostBid(AdType adType) {
  if (!_remoteConfig.IsEnabled(AdType::Interstitial) && !_remoteConfig.IsEnabled(AdType::Rewarded)) return false;
  return std::any_of(partners.begin(), partners.end(), [&](const Ref<PostBidPartner>& partner) {
    return admobDynamicFloor->CheckCanUsePostBid(adType) || partner->CheckCanUsePostBid(adType);
  });
}

}   // namespace KvtSDK::PostBidSDK
