/*
 * Passes named events on to the analytics services and ad revenue to AppsFlyer. Init fills a
 * shared map with one logger for each service, and TrackEvent looks up the services its caller
 * asks for. Ordinary AppsFlyer events go through TrackingManager, while revenue goes straight to
 * the SDK.
 */
#include "game/ads/post_bid/event_logger.h"

#include "game/analytics/firebase_analytics.h"
#include "game/analytics/tracking_manager.h"
#include "services/appsflyer/appsflyer_sdk.h"

namespace KvtSDK::PostBidSDK {

using AFramework::Analytics::FirebaseAnalytics;

void FirebaseEventLogger::LogEvent(const std::string& eventName) { FirebaseAnalytics::Track(eventName); }
void FirebaseEventLogger::LogEvent(const std::string& eventName, const ValueMap& parameters) { FirebaseAnalytics::Track(eventName, parameters); }

void AppsflyerEventLogger::LogEvent(const std::string& eventName) { TrackingManager::I()->TrackLimitedEvent(eventName); }
void AppsflyerEventLogger::LogEvent(const std::string& eventName, const ValueMap& parameters) {
  TrackingManager::I()->TrackLimitedEvent(eventName, parameters);
}
void AppsflyerEventLogger::LogRevenueWrapper(const std::string& monetizationNetwork, AppsFlyerMediationNetwork mediationNetwork, double revenue,
                                             const std::string& currency, const Texts& extraData) {
  Service<AppsFlyerSdk>().LogAdRevenue({monetizationNetwork, mediationNetwork, currency, revenue}, extraData);
}

void EventLogger::Init() {
  // A filled map means that Init has run, so a second call keeps the loggers in use.
  if (!_eventLoggers->empty()) return;
  _eventLoggers[EventLoggerType::Firebase] = New<FirebaseEventLogger>();
  _eventLoggers[EventLoggerType::Appsflyer] = New<AppsflyerEventLogger>();
}

void EventLogger::TrackEvent(const std::string& eventName, const ValueMap& parameters, const std::vector<EventLoggerType>& services) {
  for (const EventLoggerType service : services) {
    const auto logger = _eventLoggers->find(service);
    if (logger == _eventLoggers->end()) continue;
    // A null map selects the overload without parameters, which is what callers get when they pass
    // a name alone.
    parameters ? logger->second->LogEvent(eventName, parameters) : logger->second->LogEvent(eventName);
  }
}

void EventLogger::TrackROI360AF(const AppsflyerEventLogger::Texts& parameters, double revenue, const std::string& adNetwork,
                                const std::string& currencyCode, AppsFlyerMediationNetwork mediationNetwork) {
  // LogRevenueWrapper is static and needs no logger object, so the lookup serves only as a test
  // that Init has run. Null parameters send nothing.
  if (parameters && _eventLoggers->contains(EventLoggerType::Appsflyer))
    AppsflyerEventLogger::LogRevenueWrapper(adNetwork, mediationNetwork, revenue, currencyCode, parameters);
}

}   // namespace KvtSDK::PostBidSDK
