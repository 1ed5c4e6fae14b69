/*
 * Loads the object and level tables from the assets and can replace the level table with one given
 * as text.
 */
#include "game/levels/config_manager.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/local_model_manager.h"

void ConfigManager::LoadCsvConfigs() {
  if (IsLoadedConfigLocal) return;
  ConfigObjects = New<::ConfigObjects>();
  ConfigObjects->LoadFromAssetPath(CONFIG_PATH + "ConfigObjects", true);
  ConfigLevels = New<::ConfigLevels>();
  ConfigLevels->LoadFromAssetPath(CONFIG_PATH + "ConfigLevels", true);
  IsLoadedConfigLocal = true;
}

// Ignores IsLoadedConfigLocal, so each call builds the level table again.
void ConfigManager::LoadBuiltInLevels() {
  ConfigLevels = New<::ConfigLevels>();
  ConfigLevels->LoadFromAssetPath(CONFIG_PATH + "ConfigLevels", false);
}

void ConfigManager::OverrideLevelConfigsData(const std::string& text) {
  if (FirebaseRemoteConfigMgr::UseLocalCsv || text.empty()) return;
  // The new table is put in place before OverrideDataModel runs; if that returns false, the kept
  // one comes back.
  const auto previous = std::exchange(ConfigLevels, New<::ConfigLevels>());
  ConfigLevels->LoadFromTextAsset(text);
  if (!LocalModelManager::Instance()->LevelDataModel->OverrideDataModel()) ConfigLevels = previous;
}
