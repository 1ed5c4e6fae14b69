#pragma once

#include "engine/device/store.h"

// The level table that was downloaded last.
class DataLoaderHelper {
 public:
  static std::string LocalLevelConfig() { return Store::GetText("LocalLevelConfig"); }   // empty when there was none
};
