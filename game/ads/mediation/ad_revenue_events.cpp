/*
 * Reports the revenue of an ad that was seen. One set of parameters is built from the impression
 * and the player's progress, extended for full-screen ads and tracked as ad_revenue_sdk;
 * Firebase's ad_impression and the AppsFlyer report then get smaller sets of their own. The same
 * revenue value goes into each of the three, so they agree on the amount.
 */
#include "game/ads/mediation/iron_source_adapter.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/analytics/event_tracking.h"
#include "game/analytics/firebase_analytics.h"
#include "game/online/backend/firebase_manager.h"
#include "game/player/game_data.h"
#include "services/appsflyer/appsflyer_sdk.h"
#include "services/firebase_analytics/firebase_analytics_sdk.h"

using KvtSDK::PostBidSDK::AdType;
using KvtSDK::PostBidSDK::EventLogger;
using KvtSDK::PostBidSDK::PostBidManager;

// Every ad of the mediation that was seen is reported three times: twice to Firebase, once to AppsFlyer.
void IronSourceAdapter::ImpressionSuccessEvent(const LevelPlayImpressionData& seen) {
  // An impression without revenue is still reported, with 0.
  const double revenue = seen.revenue.value_or(0);
  // valuemicros is the revenue in millionths: 0.0125 gives 12500 there and stays 0.0125 in value.
  // The level is sent one higher than stored, so a stored 0 is reported as 1.
  const ValueMap parameters{{"mediation_type", "ironSource"},
                            {"ad_format", seen.adFormat},
                            {"ad_network", seen.adNetwork},
                            {"country", seen.country},
                            {"instance_name", seen.instanceName},
                            {"instance_id", seen.instanceId},
                            {"placement", seen.placement},
                            {"creative_id", seen.creativeId},
                            {"auction_id", seen.auctionId},
                            {"ab", seen.ab},
                            {"lifetime_revenue", seen.lifetimeRevenue.value_or(0)},
                            {"conversion_value", seen.conversionValue.value_or(0)},
                            {"valuemicros", revenue * 1e6},
                            {"value", revenue},
                            {"currency", "USD"},
                            {"level", ToText(GameData::GetCurrentLevel() + 1)},
                            {"level_mode", "main"},
                            {"param_coin", GameData::GetCoin()}};
  // Other formats, such as banners, get neither a location nor the auction's fields.
  if (seen.adFormat == "interstitial" || seen.adFormat == "rewarded_video") {
    if (!AdsManager::LastLocationShowAds().empty()) parameters.Set("location", AdsManager::LastLocationShowAds());
    const Ref<PostBidManager> auction = PostBidManager::I();
    const AdType adType = seen.adFormat == "interstitial" ? AdType::Interstitial : AdType::Rewarded;
    // The auction's record for the same format is sent beside the mediation's own figures, so the
    // two prices can be compared in one event. Without an auction or a record both fields are
    // absent, while a record without revenue gives 0.
    if (auction && auction->AdInfoOf(adType)) {
      parameters.Set("postbid_ad_network", auction->AdInfoOf(adType)->adNetwork);
      parameters.Set("postbid_value", auction->AdInfoOf(adType)->revenue.value_or(0));
    }
  }
  AdapterExtension::Log("Track event ad_revenue_sdk. Parameters: " + EventTracking::ToDebugString(parameters));
  AFramework::Analytics::FirebaseAnalytics::Track("ad_revenue_sdk", parameters);
  // This test guards the direct Firebase call alone; the event above and the AppsFlyer report
  // below do not depend on it.
  if (FirebaseService::FirebaseManager::HasInstance())
    Service<FirebaseAnalyticsSdk>().LogEvent("ad_impression", {{"ad_platform", "ironSource"},
                                                               {"ad_source", seen.adNetwork},
                                                               {"ad_unit_name", seen.instanceName},
                                                               {"ad_format", seen.adFormat},
                                                               {"currency", "USD"},
                                                               {"value", revenue}});
  // Revenue, network and currency are passed as arguments of their own, not inside the map.
  EventLogger::TrackROI360AF({{"country", seen.country}, {"ad_type", seen.adFormat}, {"ad_unit", seen.instanceName}, {"placement", seen.placement}},
                             revenue, seen.adNetwork, "USD", AppsFlyerMediationNetwork::IronSource);
}
