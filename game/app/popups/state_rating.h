#pragma once

#include "game/app/game_state.h"

// Asks the player to rate the game. Either answer leads on to the next level.
class StateRating : public GameState {
  COMPONENT(StateRating, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnRateClicked();
  void OnCloseClicked();
};
