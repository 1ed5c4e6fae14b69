#pragma once

#include "game/app/game_state.h"

// The popup "ConfirmRestart": starting over costs what was collected. With nothing to lose it offers boosters instead.
class StateConfirmRestart : public GameState {
  COMPONENT(StateConfirmRestart, GameState)

 public:
  void OnCloseClicked();
  void OnRestartClicked();
  void OnRestart();
  void UpdatePreBoosterUI();
  void UpdatePerSeconds();
};
