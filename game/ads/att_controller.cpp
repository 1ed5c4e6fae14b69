#include "game/ads/att_controller.h"

#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"
#include "services/permissions/permissions.h"

DESCRIBE(ATTController)

static constexpr const char* kShown = "ShowATT";

void ATTController::SetUsedToShowATT() { Store::SetInt(kShown, 1); }
bool ATTController::UsedToShowATTNative() { return Store::GetInt(kShown) == 1; }

void ATTController::CheckAndTrackEventReaskATT() {
  if (Store::GetInt(ClickedATTSettingKey) != 1) return;
  Store::SetInt(ClickedATTSettingKey, 0);
  const bool allowed = Service<Permissions>().TrackingStatus() == TrackingAuthorization::AUTHORIZED;
  TrackingManager::I()->TrackEvent("ShowReaskATT", "allow", allowed ? "true" : "false");
}
