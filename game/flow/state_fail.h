#pragma once

#include "game/app/game_state.h"

// The end of a lost level: again, home, or past it.
class StateFail : public GameState {
  COMPONENT(StateFail, GameState)

 public:
  inline static Static<int> COIN_TO_SKIP{900};
  inline static const std::string FREE_SKIP_SPECIAL_LEVEL = "FREE_SKIP_SPECIAL_LEVEL";

  void OnRestartClicked();
  void OnHomeClicked();
  void OnSkipClicked();
};
