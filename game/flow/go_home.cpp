#include "game/flow/go_home.h"

#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/flow/game_manager.h"

void GoHome() {
  tween::Call(0, [] {
    StateManager::I()->LoadState("Home");
    GameManager::I()->OnGameToHome();
  });
}
