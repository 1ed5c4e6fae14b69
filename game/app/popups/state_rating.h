#pragma once

#include "game/app/game_state.h"

// Asks the player to rate the game. Either answer leads on to the next level.
class StateRating : public GameState {
  COMPONENT(StateRating, GameState)

 public:
  void OnRateClicked();
  void OnCloseClicked();
};
