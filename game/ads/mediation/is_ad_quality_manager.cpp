/*
 * Starts the ad quality service with the app id from the settings and tells it the player's
 * analytics id. OnStart begins this, and the reply arrives later. The id may be known before or
 * after that: a successful start calls SetExtraUserID itself, which makes up for a call that came
 * too early.
 */
#include "game/ads/mediation/is_ad_quality_manager.h"

#include "engine/time/time.h"
#include "game/ads/mediation/iron_source_adapter.h"
#include "game/app/state_setting.h"
#include "game/online/backend/firebase_manager.h"
#include "services/ad_quality/ad_quality_sdk.h"

namespace AFramework::ISAdQuality {

DESCRIBE(ISAdQualityManager, FIELDS(currentConfig, TestMode))

void ISAdQualityManager::OnStart() {
  Log::Info("ISAdQualityManager start " + Name());
  Init();
}

void ISAdQualityManager::Init() {
  // Marks the call, not its success, so a second one returns even while the first is waiting for
  // its reply.
  if (std::exchange(_DidInitCall, true)) return;
  Log::Info("ISAdQualityManager init TestMode: " + ToText(TestMode) + " " + Name());
  const std::string appKey = currentConfig ? currentConfig->Android.AppId : "";
  if (appKey.empty()) return Log::Error("Ad Quality can't init because app key is empty");
  Service<AdQualitySdk>().Initialize(appKey, {}).Then(this, [this](const Task<>& task) {
    task.Succeeded() ? adQualitySdkInitSuccess() : adQualitySdkInitFailed(task.Code(), task.Error());
  });
}

void ISAdQualityManager::adQualitySdkInitSuccess() {
  Log::Info("AdQuality - initialized");
  // Must come before SetExtraUserID, as SetUserID sends nothing without it.
  _didInit = true;
  SetExtraUserID();
}
void ISAdQualityManager::adQualitySdkInitFailed(int error, const std::string& message) {
  Log::Info("AdQuality - not initialized: " + ToText(error) + " " + message);
}

void ISAdQualityManager::SetExtraUserID() {
  Log::Info("AdQuality - SetUserID date " + Time::Now().ToText());
  // An empty id is held back.
  if (FirebaseService::FirebaseManager::HasInstance() && !StateSetting::PseudoId->empty()) SetUserID(StateSetting::PseudoId);
}
void ISAdQualityManager::SetUserID(const std::string& userId) {
  Log::Info("AdQuality - SetUserID : " + userId);
  if (_didInit) Service<AdQualitySdk>().ChangeUserId(userId);
}

}   // namespace AFramework::ISAdQuality
