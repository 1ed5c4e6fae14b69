#include "game/flow/game_manager.h"

#include "game/app/embrace_manager.h"
#include "game/core/saves/save_game_manager.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(GameManager)

void GameManager::OnCreate() {
  Log::SetPrinting(false);
  Log::Info(EmbraceManager::IsEmbraceEnable() ? "Embrace initialized" : "Embrace not initialized");
  AudioSystem::Init();
  SaveGameManager::I()->Load(true, true);
}
