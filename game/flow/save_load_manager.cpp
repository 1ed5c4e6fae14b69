#include "game/flow/save_load_manager.h"

#include "game/core/game_data.h"
#include "game/core/player_data_manager.h"

void SaveLoadManager::ClearSaveGame(bool willShowContinue) {
  PlayerDataManager::SetValue<int>(PlayerDataEnum::DidShowContinueAfterLoseGame, willShowContinue);
  GameData::SaveGame("");
}

void SaveLoadManager::CheckOldSaveGame() {
  const std::string stored = GameData::GetGameData();
  if (stored.empty() || Json::Parse(stored)["saveGameCategory"]) return;
  Log::Warning("Clear old save game");
  ClearSaveGame(false);
}
