#include "game/analytics/firebase_analytics.h"

#include "game/app/ip_detector.h"
#include "game/core/helpers/utilities.h"
#include "game/online/backend/firebase_manager.h"
#include "services/firebase_analytics/firebase_analytics_sdk.h"

namespace AFramework::Analytics {

using FirebaseService::FirebaseManager;

void FirebaseAnalytics::Init(const std::vector<std::string>&) {
  mUDID = AFramework::Utility::GetUDID();
  FirebaseManager::CheckAndTryInit([self = shared_from_this()] {
    auto& sdk = Service<FirebaseAnalyticsSdk>();
    sdk.SetUserId(self->mUDID);
    sdk.SetAnalyticsCollectionEnabled(true);
    Track("login");
    self->initSuccess = true;
  });
}

void FirebaseAnalytics::TrackEvent(const std::string& eventName) {
  if (FirebaseManager::HasInstance()) Track(eventName);
}

void FirebaseAnalytics::Track(const std::string& eventName, const ValueMap& parameters) {
  if (!FirebaseManager::HasInstance()) return;
  auto& sdk = Service<FirebaseAnalyticsSdk>();
  if (!parameters) return sdk.LogEvent(eventName);
  const std::string ip = IPDetector::Instance()->GetIPAddress();
  if (!ip.empty()) parameters.Set("ip", ip);
  ValueMap typed;
  for (const auto& [name, value] : parameters) typed.Set(name, ParseParameter(name, value).value);
  sdk.LogEvent(eventName, typed);
}

void FirebaseAnalytics::SetUserProperty(const std::string& key, const std::string& value) {
  if (FirebaseManager::HasInstance()) Service<FirebaseAnalyticsSdk>().SetUserProperty(key, value);
}

ValueMap::Entry FirebaseAnalytics::ParseParameter(const std::string& paramName, const Value& paramValue) {
  if (paramValue.Is<float>() || paramValue.Is<double>()) return {paramName, paramValue.Number()};
  if (paramValue.Is<int>()) return {paramName, int64_t(paramValue.Get<int>())};
  if (paramValue.Is<int64_t>()) return {paramName, paramValue};
  return {paramName, paramValue.Text()};
}

}   // namespace AFramework::Analytics
