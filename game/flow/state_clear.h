#pragma once

#include "game/app/game_state.h"

// The end of a won level, and the way on.
class StateClear : public GameState {
  COMPONENT(StateClear, GameState)

 public:
  inline static Static<bool> ShouldShowNewPackPart{true};
  inline static const std::string RATING_KEY = "RateShow";

  void OnNextClicked();
  void OnHomeClicked();
};
