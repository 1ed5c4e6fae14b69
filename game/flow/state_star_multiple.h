#pragma once

#include "game/app/game_state.h"

// Multiplies the stars of a won level for a video, by what a swinging needle points to.
class StateStarMultiple : public GameState {
  COMPONENT(StateStarMultiple, GameState)

 public:
  void OnClaimClicked();
  void OnMultipleClaimClicked();
};
