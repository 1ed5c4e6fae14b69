#pragma once

#include "engine/base/base.h"

ENUM(EventLoggerType, Firebase, Appsflyer)

// Sends the auction's events to the services that it names.
class EventLogger {
 public:
  static void Init();   // before it nothing is sent
  static void TrackEvent(const std::string& eventName, const ValueMap& parameters, const std::vector<EventLoggerType>& services);
};
