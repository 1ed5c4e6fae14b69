/*
 * Registers both claim handlers by name; neither changes any state.
 */
#include "game/flow/state_star_multiple.h"

DESCRIBE(StateStarMultiple, OPERATIONS(OnClaimClicked, OnMultipleClaimClicked))

void StateStarMultiple::OnClaimClicked() {}
void StateStarMultiple::OnMultipleClaimClicked() {}
