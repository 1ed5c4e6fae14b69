#pragma once

#include "engine/base/base.h"

ENUM(Platform, Android, iOS)

// Facts of the device and the app. Tests and tools set them; assets/settings/device.xml holds the desktop's.
struct DeviceFacts {
  Platform platform = Platform::Android;
  std::string system = "Android OS 13 / API-33 (desktop)";   // the API level stands after the first "-"
  std::string model = "Desktop";
  std::string language = "English";
  std::string region = "US";
  std::string appVersion = "4.2.1";
  std::string appId = "com.quinberry.match";
  std::string productName = "Quinberry";
  RECORD(DeviceFacts)
};

namespace Device {

DeviceFacts& Facts();
std::string Id();   // the same until the data folder goes; account deletion does not change it

bool IsConnected();   // whether the device reports a network
void SetConnected(bool connected);

}   // namespace Device
