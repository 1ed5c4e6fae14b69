/*
 * Loads the level and object tables and lets a downloaded text replace the levels. A file in the
 * data folder is tried first, then the built-in one if that gave no rows.
 */
#include "game/levels/tables/config_manager.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/local_model_manager.h"

namespace {

// A file of this name in the player's data folder comes first: designers try their tables that way.
template <class Table>
Shared<Table> LoadTable(const std::string& name) {
  const std::string path = ConfigManager::CONFIG_PATH + name;
  const auto table = New<Table>();
  table->LoadFromAssetPath(path, true);
  if (!table->Records().Empty()) return table;
  Log::Error(path + ".txt has no complete row: the built-in table is used");
  // Loading appends to the records, which is fine here because there are none yet.
  table->LoadFromAssetPath(path, false);
  return table;
}

}   // namespace

void ConfigManager::LoadCsvConfigs() {
  if (IsLoadedConfigLocal) return;
  ConfigObjects = LoadTable<::ConfigObjects>("ConfigObjects");
  ConfigLevels = LoadTable<::ConfigLevels>("ConfigLevels");
  // Set last, so a load that throws is tried again on the next call.
  IsLoadedConfigLocal = true;
}

void ConfigManager::LoadBuiltInLevels() {
  ConfigLevels = New<::ConfigLevels>();
  ConfigLevels->LoadFromAssetPath(CONFIG_PATH + "ConfigLevels", false);
}

void ConfigManager::OverrideLevelConfigsData(const std::string& text) {
  if (FirebaseRemoteConfigMgr::UseLocalCsv || text.empty()) return;
  // OverrideDataModel takes no table, so the new one is in place before the call and the old one
  // returns if it fails.
  const auto previous = std::exchange(ConfigLevels, New<::ConfigLevels>());
  ConfigLevels->LoadFromTextAsset(text);
  if (!LocalModelManager::Instance()->LevelDataModel->OverrideDataModel()) ConfigLevels = previous;
}
