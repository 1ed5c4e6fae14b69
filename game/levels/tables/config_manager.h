#pragma once

#include "game/core/singletons.h"
#include "game/levels/tables/config_levels.h"
#include "game/levels/tables/config_objects.h"

// Holds the level table and the object table. The level table may be replaced by a downloaded one.
class ConfigManager : public Singleton<ConfigManager> {
 public:
  inline static const std::string CONFIG_PATH = "Configs/";

  void LoadCsvConfigs();                                    // once per process
  void OverrideLevelConfigsData(const std::string& text);   // a table that can't be played is logged and dropped
  void LoadBuiltInLevels();

  Shared<::ConfigObjects> ConfigObjects;
  Shared<::ConfigLevels> ConfigLevels;
  inline static Static<bool> IsLoadedConfigLocal{false};
};
