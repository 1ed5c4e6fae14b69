#pragma once

#include "game/analytics/i_analytic.h"

namespace AFramework::Analytics {

// Reports only that the app is in use; events follow when enableTrack is on.
class FacebookAnalytics : public IAnalytic, public std::enable_shared_from_this<FacebookAnalytics> {
 public:
  inline static Static<bool> enableTrack{false};

  static void LogAchieveLevelEvent(const std::string& level);
  static void LogCompleteTutorialEvent(int success);
  static void LogSpendCreditsEvent(const std::string& reason, float totalValue);

  bool InitSuccess() const override { return initSuccess; }
  void SetInitSuccess(bool value) override { initSuccess = value; }
  void Init(const std::vector<std::string>& args) override;
  void TrackEvent(const std::string& eventName) override { TrackEvent(eventName, nullptr); }
  void TrackEvent(const std::string& eventName, const ValueMap& parameters) override;
  void ApplicationOnPause(bool paused) override;

 private:
  void Activate();
  bool initSuccess = false;
};

}   // namespace AFramework::Analytics
