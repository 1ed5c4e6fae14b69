#pragma once

#include "game/app/game_state.h"

// The popup "StateBoosterSelect" before a level: what to take along, and Play. Who opens it says first what for; Play forgets that again.
class StateBoosterSelection : public GameState {
  COMPONENT(StateBoosterSelection, GameState)

 public:
  inline static Static<bool> IsFromHome{false}, OpenWhenRestart{false}, IsSkipLevel{false};
  inline static Static<std::string> LastScreen;   // that asked for the restart: "Fail" or "Pause"
  static std::string GetOpenLocation();

  void OnPlayClicked();
  void OnCloseClicked();
  void UpdatePreBoosterUI();
  void UpdatePerSeconds();
};
