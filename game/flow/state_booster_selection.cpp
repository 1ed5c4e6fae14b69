/*
 * Tells from which place the popup was opened. A restart outranks home, home outranks a skip, and
 * with no flag set it is "Next".
 */
#include "game/flow/state_booster_selection.h"

DESCRIBE(StateBoosterSelection, OPERATIONS(OnPlayClicked, OnCloseClicked))

std::string StateBoosterSelection::GetOpenLocation() {
  // Any other screen name gives an empty text.
  if (OpenWhenRestart) return *LastScreen == "Fail" || *LastScreen == "Pause" ? *LastScreen : "";
  return IsFromHome ? "Home" : IsSkipLevel ? "Skip" : "Next";
}

void StateBoosterSelection::OnPlayClicked() {}
void StateBoosterSelection::OnCloseClicked() {}
void StateBoosterSelection::UpdatePreBoosterUI() {}
void StateBoosterSelection::UpdatePerSeconds() { UpdatePreBoosterUI(); }
