/*
 * Declares a common interface for event loggers, one implementation for each analytics service,
 * and a static front that picks among them by enum value. Callers use the front and need not hold
 * a logger.
 */
#pragma once

#include "engine/base/base.h"

// The fixed underlying type makes this a complete type, so it can be passed by value here without
// its enumerators.
enum class AppsFlyerMediationNetwork : int;

namespace KvtSDK::PostBidSDK {

ENUM(EventLoggerType, Firebase, Appsflyer)

struct IEventLogger {
  virtual ~IEventLogger() = default;
  virtual void LogEvent(const std::string& eventName) = 0;
  virtual void LogEvent(const std::string& eventName, const ValueMap& parameters) = 0;
  // Does nothing unless overridden, so a logger has to supply only the two LogEvent overloads.
  virtual void PrintEvent(const std::string& /*eventName*/, const ValueMap& /*parameters*/) {}
};

class FirebaseEventLogger : public IEventLogger {
 public:
  void LogEvent(const std::string& eventName) override;
  void LogEvent(const std::string& eventName, const ValueMap& parameters) override;
};

class AppsflyerEventLogger : public IEventLogger {
 public:
  using Texts = Map<std::string, std::string>;
  void LogEvent(const std::string& eventName) override;
  void LogEvent(const std::string& eventName, const ValueMap& parameters) override;
  static void LogRevenueWrapper(const std::string& monetizationNetwork, AppsFlyerMediationNetwork mediationNetwork, double revenue,
                                const std::string& currency, const Texts& extraData);
};

// Sends the auction's events to the services that it names, and what ads earn to AppsFlyer. Before Init nothing is sent.
class EventLogger {
 public:
  static void Init();
  // By default an event goes to Firebase alone; a caller that wants AppsFlyer has to name it in
  // the list.
  static void TrackEvent(const std::string& eventName, const ValueMap& parameters = nullptr,
                         const std::vector<EventLoggerType>& services = {EventLoggerType::Firebase});
  static void TrackROI360AF(const AppsflyerEventLogger::Texts& parameters, double revenue, const std::string& adNetwork,
                            const std::string& currencyCode, AppsFlyerMediationNetwork mediationNetwork);

 private:
  inline static Static<std::map<EventLoggerType, Shared<IEventLogger>>> _eventLoggers;
};

}   // namespace KvtSDK::PostBidSDK
