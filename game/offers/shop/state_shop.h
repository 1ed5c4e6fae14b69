#pragma once

#include "game/app/game_state.h"

// The shop.
class StateShop : public GameState {
  COMPONENT(StateShop, GameState)

 public:
  inline static Static<Signal<>> OnUpdateCoin;                                            // the player has more coins, or fewer
  static void AfterBoughSpecialPack() {}                                                  // what is offered has changed
  static void PlayAnimationBuy(const std::string& /*purchaseId*/, Vec3 /*position*/) {}   // grants a bought package, and shows it
};
