#pragma once

#include "services/service.h"

ENUM(TrackingAuthorization, NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED)

// What the player allows the app on this device.
class Permissions {
 public:
  static constexpr const char* kNotifications = "android.permission.POST_NOTIFICATIONS";

  virtual ~Permissions() = default;
  virtual bool IsGranted(const std::string& permission) = 0;
  virtual Task<bool> Request(const std::string& permission) = 0;   // whether it is granted now
  virtual TrackingAuthorization TrackingStatus() = 0;
};
