#pragma once

#include "engine/device/device.h"

// Whether the network can be reached, as last seen.
class ConnectivityManager {
 public:
  static bool IsConnected() { return Device::IsConnected(); }
};
