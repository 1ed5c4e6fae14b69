#include "engine/device/device.h"
#include "services/firebase_analytics/firebase_analytics_sdk.h"

namespace {

// Sends nothing: every event stands in the record of calls, one line each, as "FirebaseAnalytics.LogEvent level_start level="7" ...".
class LocalFirebaseAnalyticsSdk : public FirebaseAnalyticsSdk {
  void SetAnalyticsCollectionEnabled(bool enabled) override {
    Services::Record("FirebaseAnalytics.SetAnalyticsCollectionEnabled", {{"enabled", enabled}});
  }
  void SetUserId(const std::string& id) override { Services::Record("FirebaseAnalytics.SetUserId", {{"id", id}}); }
  void SetUserProperty(const std::string& name, const std::string& value) override {
    Services::Record("FirebaseAnalytics.SetUserProperty", {{name, value}});
  }
  Task<std::string> GetAnalyticsInstanceId() override {
    return Answer<std::string>("FirebaseAnalytics.GetAnalyticsInstanceId", {}, [] { return ToUpper(Device::Id().substr(0, 12)); });
  }
  void LogEvent(const std::string& name) override { LogEvent(name, {}); }
  void LogEvent(const std::string& name, const ValueMap& parameters) override {
    ValueMap recorded = parameters;
    if (parameters.Has("receipt")) {   // it opens a purchase to whoever reads it
      recorded = parameters.Copy();
      recorded.Set("receipt", "(not recorded)");
    }
    Services::Record("FirebaseAnalytics.LogEvent " + name, recorded);
  }
};
SERVICE(FirebaseAnalyticsSdk, LocalFirebaseAnalyticsSdk, "local")

}   // namespace
