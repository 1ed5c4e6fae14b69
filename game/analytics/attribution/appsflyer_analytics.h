#pragma once

#include "game/analytics/i_analytic.h"

namespace AFramework::Analytics {

// Needs a dev key to start; without one there is no id of the install.
class AppsFlyerAnalytics : public IAnalytic {
 public:
  std::string UDID() const;   // its id of this install, empty unless it started

  bool InitSuccess() const override { return initSuccess; }
  void SetInitSuccess(bool value) override { initSuccess = value; }
  void Init(const std::vector<std::string>& args) override;   // dev key, iOS app id
  void TrackEvent(const std::string& eventName) override { TrackEvent(eventName, ValueMap()); }
  void TrackEvent(const std::string& eventName, const ValueMap& parameters) override;
  void ApplicationOnPause(bool) override {}

 private:
  static void OnFirebaseMessagingTokenReceived(std::string token);
  bool initSuccess = false;
};

}   // namespace AFramework::Analytics
