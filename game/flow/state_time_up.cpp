/*
 * Registers five click handlers by name. They and OnContinue have empty bodies, so a click changes
 * nothing here.
 */
#include "game/flow/state_time_up.h"

DESCRIBE(StateTimeUp, OPERATIONS(OnVideoRewardClicked, OnCoinClicked, OnVipContinueClicked, OnFreeContinueClicked, OnNoThanksClicked))

void StateTimeUp::OnVideoRewardClicked() {}
void StateTimeUp::OnCoinClicked() {}
void StateTimeUp::OnVipContinueClicked() {}
void StateTimeUp::OnFreeContinueClicked() {}
void StateTimeUp::OnNoThanksClicked() {}
void StateTimeUp::OnContinue(Quinberry::UI::Continue::ContinueType) {}
// The answer doesn't depend on any state.
bool StateTimeUp::ShouldShowFreeFirstContinue() { return false; }
