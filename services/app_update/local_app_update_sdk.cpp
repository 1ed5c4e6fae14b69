/*
 * Answers the question for an update from a settings file in place of a store, by comparing its
 * version with the running app's.
 */
#include "engine/device/device.h"
#include "engine/scene/assets.h"
#include "services/app_update/app_update_sdk.h"

namespace {

// The newest version stands in assets/settings/app_update.xml.
struct AppUpdateSettings {
  std::string newestVersion;
  RECORD(AppUpdateSettings)
};
DESCRIBE(AppUpdateSettings, FIELDS(newestVersion))

class LocalAppUpdateSdk : public AppUpdateSdk {
  Task<UpdateAvailability> GetAppUpdateInfo() override {
    return Answer<UpdateAvailability>("AppUpdate.GetAppUpdateInfo", {}, [] {
      const auto settings = Assets::Load<AppUpdateSettings>("settings/app_update");
      // Compared as text, for difference and not for order: for an app at 1.3, "1.4" gives
      // UpdateAvailable, while "1.3", an empty value or no settings give UpdateNotAvailable.
      const bool isNewer = settings && !settings->newestVersion.empty() && settings->newestVersion != Device::Facts().appVersion;
      return isNewer ? UpdateAvailability::UpdateAvailable : UpdateAvailability::UpdateNotAvailable;
    });
  }
};
SERVICE(AppUpdateSdk, LocalAppUpdateSdk, "local")

}   // namespace
