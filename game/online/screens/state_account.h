#pragma once

#include "game/app/game_state.h"
#include "game/app/settings/setting_panels.h"

// Who plays, and where the progress is kept: all providers of this system.
class StateAccount : public GameState {
  COMPONENT(StateAccount, GameState)

 protected:
  void OnCreate() override;

 private:
  ButtonLoginManager buttonLoginManager;
  float heightIOS = 0;   // of the panel, which holds one row more there
};
