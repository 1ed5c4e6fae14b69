#include "game/analytics/facebook_analytics.h"

#include "services/facebook/facebook_sdk.h"

namespace AFramework::Analytics {

void FacebookAnalytics::Init(const std::vector<std::string>&) {
  auto& sdk = Service<FacebookSdk>();
  if (sdk.IsInitialized()) return Activate();
  sdk.Init().Then([self = shared_from_this()](const Task<>& task) {
    if (task.Succeeded()) self->Activate();
  });
}

void FacebookAnalytics::Activate() {
  Service<FacebookSdk>().ActivateApp();
  initSuccess = true;
}

void FacebookAnalytics::ApplicationOnPause(bool paused) {
  auto& sdk = Service<FacebookSdk>();
  if (!paused && sdk.IsInitialized()) sdk.ActivateApp();
}

void FacebookAnalytics::TrackEvent(const std::string& eventName, const ValueMap& parameters) {
  if (enableTrack) Service<FacebookSdk>().LogAppEvent(eventName, {}, parameters);
}

void FacebookAnalytics::LogAchieveLevelEvent(const std::string& level) {
  if (enableTrack) Service<FacebookSdk>().LogAppEvent("fb_mobile_level_achieved", {}, {{"fb_level", level}});
}

void FacebookAnalytics::LogCompleteTutorialEvent(int success) {
  if (enableTrack) Service<FacebookSdk>().LogAppEvent("fb_mobile_tutorial_completion", {}, {{"fb_success", success}});
}

void FacebookAnalytics::LogSpendCreditsEvent(const std::string& reason, float totalValue) {
  if (enableTrack) Service<FacebookSdk>().LogAppEvent("fb_mobile_spent_credits", totalValue, {{"reason", reason}});
}

}   // namespace AFramework::Analytics
