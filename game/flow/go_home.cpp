#include "game/flow/go_home.h"

#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/flow/game_manager.h"

// The board stays as it is until home is entered: a popup that opens in this moment holds the way.
static void Leave() {
  if (StateManager::I()->LoadState("Home"))
    GameManager::I()->OnGameToHome();
  else if (StateManager::I()->IsBusy())
    tween::Call(0.1f, Leave);
}

void GoHome() { tween::Call(0, Leave); }
