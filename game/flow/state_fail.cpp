/*
 * Registers the state with its click operations for restart, home and skip.
 */
#include "game/flow/state_fail.h"

DESCRIBE(StateFail, OPERATIONS(OnRestartClicked, OnHomeClicked, OnSkipClicked))

void StateFail::OnRestartClicked() {}
void StateFail::OnHomeClicked() {}
void StateFail::OnSkipClicked() {}
