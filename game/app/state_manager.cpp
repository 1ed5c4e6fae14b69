#include "game/app/state_manager.h"

DESCRIBE(StateManager)

void StateManager::LoadOfflinePopup() {}
void StateManager::ShowOfflinePopup() {}
void StateManager::HideOfflinePopup() {}
