/*
 * Puts BidMachine into the auction as a partner. Init starts its SDK and makes the handlers; the
 * partner then says which formats may be used, turns a bid into a floor and hands out the
 * handlers. TrackPaidAdEvents sends an auction's result to the event logs and to the revenue
 * tracking it shares with other partners.
 */
#include "game/ads/post_bid/bid_machine_direct.h"

#include "game/ads/post_bid/ads_monitor_listener.h"
#include "game/ads/post_bid/bid_machine_handlers.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/ads/post_bid/utilities.h"
#include "game/player/game_data.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(BidMachineDirect)

void BidMachineDirect::Init() {
  auto& sdk = Service<BidMachineSdk>();
  // Test mode is set before the SDK starts; a later Init doesn't turn it off.
  if (PostBidManager::I()->RemoteConfig().IsTestMode(Partner::BidMachine)) sdk.SetTestMode(true);
  sdk.Initialize(PostBidManager::I()->Config().BidMachineDirectSetting.SellerId);
  // Kept when Init runs again, so ads the handlers hold aren't dropped.
  if (!banner) {
    banner = New<BidMachineBannerAdHandler>(this);
    interstitial = New<BidMachineFullScreenAdHandler>(this, AdType::Interstitial);
    rewarded = New<BidMachineFullScreenAdHandler>(this, AdType::Rewarded);
  }
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::PostBid, Status::Loaded, Partner::BidMachine);
}

bool BidMachineDirect::IsOn(AdType adType) { return PostBidManager::I()->RemoteConfig().IsAdFormatEnabled(adType, Partner::BidMachine); }
// Asked anew at each call, so a format switched off remotely or an SDK that hasn't started keeps
// BidMachine out.
bool BidMachineDirect::CheckCanUsePostBid(AdType adType) { return IsOn(adType) && Service<BidMachineSdk>().IsInitialized(); }

double BidMachineDirect::FloorOf(AdType adType, double bidValue, bool modifyBid) {
  auto& remote = PostBidManager::I()->RemoteConfig();
  // From one showing to a thousand: 0.002 is 2, and with a multiplier of 1.2 and 0.5 added 2.9.
  // Unlike the AdMob floor it isn't turned into cents, rounded or refused when small.
  return modifyBid ? bidValue * 1000 * remote.GetMultiplyValue(adType) + remote.GetAddValue(adType) : bidValue * 1000;
}

bool BidMachineDirect::ShowBannerAds() { return banner && banner->ShowBannerAds(); }
bool BidMachineDirect::HideBannerAds() {
  Utilities::Log("PDB - HideBannerAds");
  // Without a banner this tells false, where the AdMob partner tells true.
  return banner && banner->HideBannerAds();
}

Shared<IAdHandler> BidMachineDirect::GetAdHandler(AdType adType) const {
  switch (adType) {
    case AdType::Rewarded: return rewarded;
    case AdType::Interstitial: return interstitial;
    case AdType::Banner: return banner;
  }
  return nullptr;
}

void BidMachineDirect::TrackPaidAdEvents(AdType adType, const std::optional<BidMachineAuctionResult>& auctionResult) {
  if (!auctionResult) return;
  const std::string format = GetFormatPaidAdsName(adType);
  // The price is for a thousand showings, so 2.9 is logged as 0.0029 for the one that was shown.
  const double value = auctionResult->Price / 1000;
  const ValueMap parameters{{"mediation_type", GetTrackingName()},
                            {"ad_format", format},
                            {"bid_id", auctionResult->BidID},
                            {"c_id", auctionResult->CID},
                            {"creative_id", auctionResult->CreativeID},
                            {"ad_network", auctionResult->DemandSource},
                            {"value", value},
                            {"currency", "USD"},
                            {"param_coin", GameData::GetCoin()},
                            {"location", GetAdPlacement(adType)}};
  // Without a manager or a mediation ad the two fields are left out; the rest is still sent.
  const auto& manager = PostBidManager::I();
  if (adType != AdType::Banner && manager && manager->AdInfoOf(adType)) {
    parameters.Set("postbid_ad_network", manager->AdInfoOf(adType)->adNetwork);
    parameters.Set("postbid_value", manager->AdInfoOf(adType)->revenue.value_or(0));
  }
  EventLogger::TrackEvent("ad_revenue_sdk", parameters);
  EventLogger::TrackEvent("ad_revenue_addition_2", parameters);
  EventLogger::TrackEvent("ad_impression", {{"ad_platform", GetTrackingName()},
                                            {"ad_source", auctionResult->DemandSource},
                                            {"ad_unit_name", ""},
                                            {"ad_format", format},
                                            {"currency", "USD"},
                                            {"value", value}});
  TrackRevenue(adType, value, "bm_pdb");
}

}   // namespace KvtSDK::PostBidSDK
