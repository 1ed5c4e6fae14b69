/*
 * Loads the CSV tables before the models, because the object model reads them in Init.
 */
#include "game/levels/local_model_manager.h"

#include "game/levels/tables/config_manager.h"

void LocalModelManager::Init() {
  ConfigManager::Instance()->LoadCsvConfigs();
  ObjectDataModel->Init();
  LevelDataModel->Init();
}
