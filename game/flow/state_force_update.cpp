#include "game/flow/state_force_update.h"

#include "game/app/force_update_manager.h"
#include "game/app/state_manager.h"

DESCRIBE(StateForceUpdate, OPERATIONS(OnClickDownload, OnClickLater))

void StateForceUpdate::OnClickDownload() { ForceUpdateManager::ForceUpdate(); }
void StateForceUpdate::OnClickLater() { StateManager::I()->ExitPopUp(); }
