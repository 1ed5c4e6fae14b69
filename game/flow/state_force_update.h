#pragma once

#include "game/app/game_state.h"

// The popup "ForceUpdate": a newer game is in the store. Remote settings tell whether the player may go on without it.
class StateForceUpdate : public GameState {
  COMPONENT(StateForceUpdate, GameState)

 public:
  void OnClickDownload();
  void OnClickLater();
};
