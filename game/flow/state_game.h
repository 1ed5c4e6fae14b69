#pragma once

#include "game/app/game_state.h"

// What stands over the board while a level is played.
class StateGame : public GameState {
  COMPONENT(StateGame, GameState)

 public:
  Routine SetUp();   // hides what appears later; ends a frame after it began
  void OnPauseClicked() {}
  void ShowTopRightFunctionButton();
  void HideTopRightFunctionButton();

 private:
  Ref<Node> TRButton;
};
