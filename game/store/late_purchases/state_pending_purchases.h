#pragma once

#include "game/app/game_state.h"

// The list of purchases that came late.
class StatePendingPurchases : public GameState {
  COMPONENT(StatePendingPurchases, GameState)

 public:
  inline static Static<bool> ShouldShowWithoutAnim{false};   // from the first time on that it opened by itself

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
};
