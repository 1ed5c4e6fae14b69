#pragma once

#include "engine/device/device.h"

namespace MetaLayer::MissionPass {

struct MissionPassUtilities {
  static bool HasInternetConnection() { return Device::IsConnected(); }
};

}   // namespace MetaLayer::MissionPass
