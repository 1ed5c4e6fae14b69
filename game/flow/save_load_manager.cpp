#include "game/flow/save_load_manager.h"

#include "game/player/game_data.h"

void SaveLoadManager::CheckAndSaveGame() {}
void SaveLoadManager::UpdateGameData() { SaveGame(); }
void SaveLoadManager::SaveGame() { GameData::SaveGame(Json::Write(*_currentGameData)); }

void SaveLoadManager::LoadGameData() {
  const Value stored = Json::Parse(GameData::GetGameData());
  _currentGameData = stored.Is<ValueMap>() ? stored.Get<ValueMap>() : ValueMap();
}
void SaveLoadManager::RestoreGame() {}

void SaveLoadManager::ClearSaveGame(bool willShowContinue) { GameData::ClearSaveGame(willShowContinue); }

void SaveLoadManager::CheckOldSaveGame() {
  const std::string stored = GameData::GetGameData();
  if (stored.empty() || Json::Parse(stored)["saveGameCategory"]) return;
  Log::Warning("Clear old save game");
  ClearSaveGame(false);
}

bool SaveLoadManager::IsRunningWeeklyChallenge() { return false; }
bool SaveLoadManager::CanRestoreWeeklyChallengeObject(Ref<Node>) { return false; }
