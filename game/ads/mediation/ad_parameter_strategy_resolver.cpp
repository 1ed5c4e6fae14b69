/*
 * Turns an ad record of unknown type into event parameters by trying the known types in turn; the
 * first match picks the ParametersOf overload that fills the map. The location comes from the ads
 * manager, not from the record.
 */
#include "game/ads/mediation/ad_parameter_strategy_resolver.h"

#include "game/ads/ads_manager.h"
#include "services/level_play/level_play_sdk.h"

namespace {

const std::string& Location() { return AdsManager::LastLocationShowAds(); }

ValueMap ParametersOf(const IronSourceAdInfo& ad) {
  return {{"creative_id", ad.creativeId}, {"auction_id", ad.auctionId}, {"instance_id", ad.instanceId},
          {"location", Location()},       {"ad_format", ad.adUnit},     {"ad_network", ad.adNetwork}};
}
ValueMap ParametersOf(const LevelPlayAdInfo& ad) {
  return {{"creative_id", ad.creativeId}, {"auction_id", ad.auctionId}, {"instance_id", ad.instanceId},
          {"location", Location()},       {"ad_format", ad.adFormat},   {"ad_network", ad.adNetwork}};
}
// Leaves out the creative and auction ids, which the other overloads handle differently.
ValueMap ParametersOf(const AdmobAdInfo& ad) {
  return {{"instance_id", ad.InstanceId}, {"location", Location()}, {"ad_format", ad.AdFormat}, {"ad_network", ad.AdNetwork}};
}
// Serves BidMachineAdInfo and KnorexAdInfo, which have no overload of their own and convert to
// their base.
ValueMap ParametersOf(const BaseAdInfo& ad) {
  return {{"creative_id", ad.CreativeId}, {"location", Location()}, {"ad_format", ad.AdFormat}, {"ad_network", ad.AdNetwork}};
}

template <class Info>
bool Try(const Value& adInfo, ValueMap& parameters) {
  if (adInfo.Is<Info>()) parameters = ParametersOf(adInfo.Get<Info>());
  return adInfo.Is<Info>();
}

}   // namespace

bool AdParameterStrategyResolver::TryCreateParameters(const Value& adInfo, ValueMap& parameters) {
  // Emptied first, so a record of unknown type does not leave the caller with old parameters.
  parameters = nullptr;
  return Try<IronSourceAdInfo>(adInfo, parameters) || Try<LevelPlayAdInfo>(adInfo, parameters) || Try<AdmobAdInfo>(adInfo, parameters) ||
         Try<BidMachineAdInfo>(adInfo, parameters) || Try<KnorexAdInfo>(adInfo, parameters);
}
