/*
 * Passes a named event to the analytics services the caller lists, once for each entry, so a
 * service listed twice gets it twice. Events that come before Init are dropped, not kept for
 * later.
 */
#include "game/ads/event_logger.h"

#include "game/analytics/firebase_analytics.h"
#include "game/analytics/tracking_manager.h"

namespace {
Static<bool> eventLoggerStarted{false};
}

void EventLogger::Init() { eventLoggerStarted = true; }

void EventLogger::TrackEvent(const std::string& eventName, const ValueMap& parameters, const std::vector<EventLoggerType>& services) {
  if (!eventLoggerStarted) return;
  for (const EventLoggerType service : services) {
    if (service == EventLoggerType::Firebase)
      AFramework::Analytics::FirebaseAnalytics::Track(eventName, parameters);
    else if (parameters)
      TrackingManager::I()->TrackLimitedEvent(eventName, parameters);
    else
      TrackingManager::I()->TrackLimitedEvent(eventName);
  }
}
