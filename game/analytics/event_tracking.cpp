/*
 * Reports the life of an ad: each public call goes through TrackAdLife, which asks GetParameters
 * for the partner's data and passes it to the post-bid logger. The rest are small helpers that
 * turn parameters and ad types into text or entries.
 */
#include "game/analytics/event_tracking.h"

#include "game/ads/mediation/ad_parameter_strategy_resolver.h"
#include "game/ads/post_bid/event_logger.h"
#include "game/analytics/ads_type.h"
#include "game/analytics/firebase_analytics.h"

namespace {

void TrackAdLife(const std::string& eventName, const Value& adInfo) {
  // No map means that the ad was not understood, and then no event is sent.
  if (const ValueMap parameters = EventTracking::GetParameters(adInfo)) KvtSDK::PostBidSDK::EventLogger::TrackEvent(eventName, parameters);
}

}   // namespace

void EventTracking::TrackEventAdStart(const Value& adInfo) { TrackAdLife("ad_start", adInfo); }
void EventTracking::TrackEventAdEnd(const Value& adInfo) { TrackAdLife("ad_end", adInfo); }
void EventTracking::TrackEventAdClick(const Value& adInfo) { TrackAdLife("user_ad_click", adInfo); }

ValueMap EventTracking::GetParameters(const Value& adInfo) {
  ValueMap parameters = nullptr;
  // The map is returned only if a strategy succeeded; whatever a failed attempt left in it is
  // dropped.
  return adInfo && AdParameterStrategyResolver::TryCreateParameters(adInfo, parameters) ? parameters : ValueMap(nullptr);
}

std::string EventTracking::ToDebugString(const ValueMap& dictionary) {
  std::vector<std::string> entries;
  for (const auto& [key, value] : dictionary) entries.push_back(key + "=" + value.Text());
  return "{" + Join(entries, ",") + "}";
}

ValueMap::Entry EventTracking::ParseParameter(const std::string& paramName, const Value& paramValue) {
  // Uses Firebase's own conversion, so both paths follow the same rules.
  return AFramework::Analytics::FirebaseAnalytics::ParseParameter(paramName, paramValue);
}

std::string EventTracking::GetAdTypeString(AdsType adType) {
  switch (adType) {
    case AdsType::Banner: return "banner";
    case AdsType::Interstitial: return "interstitial";
    case AdsType::RewardedVideo: return "rewarded_video";
    // A value outside the three types gives an empty text.
    default: return "";
  }
}
