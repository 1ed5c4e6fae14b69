#pragma once

#include "game/app/game_state.h"

// The screen of the running game event.
class StateGameEvent : public GameState {
  COMPONENT(StateGameEvent, GameState)
};
