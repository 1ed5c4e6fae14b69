/*
 * Passes the opening and closing of the state on to the popup it was given, if there is one.
 */
#include "game/meta/mission_pass/popups/state_not_enough_level.h"

#include "game/meta/mission_pass/i_popup.h"

DESCRIBE(StateNotEnoughLevel)

void StateNotEnoughLevel::Constructor(Ref<IPopup> mainPopup) { _delegatePopupNotEnoughLevel = mainPopup; }

void StateNotEnoughLevel::OnEnter(bool) {
  // The caller's argument is ignored: the flag alone decides, and it is read before it is reset
  // for the next opening.
  GameState::OnEnter(!ShouldShowWithoutAnim);
  Log::Info("StateNotEnoughLevel - OnEnter");
  ShouldShowWithoutAnim = false;
  if (_delegatePopupNotEnoughLevel) _delegatePopupNotEnoughLevel->OnEnter();
}

void StateNotEnoughLevel::OnExit(bool isAnim) {
  Log::Info("StateNotEnoughLevel - OnExit");
  GameState::OnExit(isAnim);
  if (_delegatePopupNotEnoughLevel) _delegatePopupNotEnoughLevel->OnExit();
}
