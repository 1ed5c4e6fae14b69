#pragma once

#include "game/app/game_state.h"

// The settings screen, which also keeps the player's ids and answers what the social screens ask of the game.
class StateSetting : public GameState {
  COMPONENT(StateSetting, GameState)

 public:
  inline static Static<std::string> PseudoId;   // of this install in analytics; empty until it is known

  void OnLoggedOut() {}
  void OnUpdateUISetting(bool /*force*/) {}   // after a sign-in elsewhere
};
