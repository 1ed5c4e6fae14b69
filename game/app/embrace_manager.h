#pragma once

#include "engine/device/store.h"

// The monitoring of the app. Its switch takes effect at the next start.
class EmbraceManager {
 public:
  static bool IsEmbraceEnable() { return Store::GetInt("EnableEmbrace") == 1; }
  static void SetEmbraceEnable(bool on) { Store::SetInt("EnableEmbrace", on ? 1 : 0); }
};
