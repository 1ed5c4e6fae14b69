#pragma once

#include "services/service.h"

ENUM(TrackingAuthorization, NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED)

// What the player allows the app on this device.
class Permissions {
 public:
  static constexpr const char* kNotifications = "android.permission.POST_NOTIFICATIONS";
  static constexpr const char* kTracking = "tracking";   // in other apps, too; some systems ask once

  virtual ~Permissions() = default;
  virtual bool IsGranted(const std::string& permission) = 0;
  virtual Task<bool> Request(const std::string& permission) = 0;   // whether it is granted now
  virtual TrackingAuthorization TrackingStatus() = 0;
};
