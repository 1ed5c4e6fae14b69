#include "game/flow/save_load_manager.h"

#include "game/player/game_data.h"

void SaveLoadManager::ClearSaveGame(bool willShowContinue) { GameData::ClearSaveGame(willShowContinue); }

void SaveLoadManager::CheckOldSaveGame() {
  const std::string stored = GameData::GetGameData();
  if (stored.empty() || Json::Parse(stored)["saveGameCategory"]) return;
  Log::Warning("Clear old save game");
  ClearSaveGame(false);
}
