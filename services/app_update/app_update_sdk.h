#pragma once

#include "services/service.h"

ENUM(UpdateAvailability, Unknown, UpdateNotAvailable, UpdateAvailable, DeveloperTriggeredUpdateInProgress)

// The store's word on newer versions of the game.
class AppUpdateSdk {
 public:
  virtual ~AppUpdateSdk() = default;
  virtual Task<UpdateAvailability> GetAppUpdateInfo() = 0;
};
