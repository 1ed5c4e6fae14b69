#pragma once

#include "engine/device/store.h"

// What is kept of the published level tables.
class DataLoaderHelper {
 public:
  static std::string LocalLevelConfigVersion() { return Store::GetText("LevelConfigVersion"); }   // the setting last accepted as newer
  static void SetLocalLevelConfigVersion(const std::string& setting) { Store::SetText("LevelConfigVersion", setting); }
  static std::string LocalLevelConfig() { return Store::GetText("LocalLevelConfig"); }   // the table; empty when there was none
  static void SetLocalLevelConfig(const std::string& table) { Store::SetText("LocalLevelConfig", table); }

  // 1 when the server's is higher, -1 when lower. Versions of another number of parts count as equal.
  static int CompareVersion(const std::string& server, const std::string& client, int parts);
};
