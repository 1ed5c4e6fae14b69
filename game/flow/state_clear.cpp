/*
 * Registers the state together with its click operations for next and home.
 */
#include "game/flow/state_clear.h"

DESCRIBE(StateClear, OPERATIONS(OnNextClicked, OnHomeClicked))

void StateClear::OnNextClicked() {}
void StateClear::OnHomeClicked() {}
