/*
 * Loads the play settings on first use and keeps them, with the defaults standing in if the asset
 * is missing.
 */
#include "game/flow/general_config.h"

#include "game/core/asset_loader.h"

DESCRIBE(GeneralConfig, FIELDS(EnableMatchEffect))

Shared<GeneralConfig> GeneralConfig::Instance() {
  static Static<Shared<GeneralConfig>> instance;
  if (!*instance) instance = AssetLoader::Loader().Load<GeneralConfig>("Configs/GeneralConfigs/GameConfig");
  if (!*instance) instance = New<GeneralConfig>();
  return instance;
}
