#pragma once

#include "game/analytics/firebase_analytics.h"
#include "game/analytics/tracking_manager.h"

// Where the catalogue's events go. A new map each time: the routes write into it.
namespace EventRoutes {

inline void Hub(const std::string& name, const ValueMap& parameters = {}) { TrackingManager::I()->TrackEvent(name, parameters); }
inline void Firebase(const std::string& name, const ValueMap& parameters = {}) { AFramework::Analytics::FirebaseAnalytics::Track(name, parameters); }
inline void AppsFlyer(const std::string& name) { TrackingManager::I()->TrackLimitedEvent(name); }
inline void AppsFlyer(const std::string& name, const ValueMap& parameters) { TrackingManager::I()->TrackLimitedEvent(name, parameters); }

}   // namespace EventRoutes
