/*
 * Registers the state with its two click operations; the update per second hands on to the booster
 * refresh.
 */
#include "game/flow/state_confirm_restart.h"

DESCRIBE(StateConfirmRestart, OPERATIONS(OnCloseClicked, OnRestartClicked))

void StateConfirmRestart::OnCloseClicked() {}
void StateConfirmRestart::OnRestartClicked() {}
void StateConfirmRestart::OnRestart() {}
void StateConfirmRestart::UpdatePreBoosterUI() {}
void StateConfirmRestart::UpdatePerSeconds() { UpdatePreBoosterUI(); }
