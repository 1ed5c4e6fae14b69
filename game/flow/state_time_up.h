#pragma once

#include "game/app/game_state.h"

// Offers to go on when the time is over.
class StateTimeUp : public GameState {
  COMPONENT(StateTimeUp, GameState)
};
