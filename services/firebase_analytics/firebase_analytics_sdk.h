#pragma once

#include "services/service.h"

// Event analytics. Parameters are texts, whole numbers of 64 bits and doubles; nothing else arrives.
class FirebaseAnalyticsSdk {
 public:
  virtual ~FirebaseAnalyticsSdk() = default;
  virtual void SetAnalyticsCollectionEnabled(bool enabled) = 0;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
  virtual Task<std::string> GetAnalyticsInstanceId() = 0;   // of this install
  virtual void LogEvent(const std::string& name) = 0;
  virtual void LogEvent(const std::string& name, const ValueMap& parameters) = 0;
};
