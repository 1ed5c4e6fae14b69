#pragma once

#include "game/analytics/i_analytic.h"

namespace AFramework::Analytics {

// Events are lost, not kept, until the backend is ready.
class FirebaseAnalytics : public IAnalytic, public std::enable_shared_from_this<FirebaseAnalytics> {
 public:
  // Straight to this back end, past the hub: without the attribution id. The address of the device is added to `parameters`.
  static void Track(const std::string& eventName) { Track(eventName, ValueMap()); }
  static void Track(const std::string& eventName, const ValueMap& parameters);
  static void SetUserProperty(const std::string& key, const std::string& value);
  static ValueMap::Entry ParseParameter(const std::string& paramName, const Value& paramValue);   // as text, 64-bit integer or double

  bool InitSuccess() const override { return initSuccess; }
  void SetInitSuccess(bool value) override { initSuccess = value; }
  void Init(const std::vector<std::string>& args) override;
  void TrackEvent(const std::string& eventName) override;
  void TrackEvent(const std::string& eventName, const ValueMap& parameters) override { Track(eventName, parameters); }
  void ApplicationOnPause(bool) override {}

 private:
  bool initSuccess = false;
  std::string mUDID;
};

}   // namespace AFramework::Analytics
