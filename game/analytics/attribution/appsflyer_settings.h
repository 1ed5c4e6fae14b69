#pragma once

#include "engine/base/base.h"

// The account that attribution reports to.
struct AppsflyerSettings {
  std::string appsflyerDevKey, iOSAppId, host;
  const std::string& AppsflyerDevKey() const { return appsflyerDevKey; }
  const std::string& IOSAppId() const { return iOSAppId; }
  RECORD(AppsflyerSettings)
};
