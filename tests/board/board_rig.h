#pragma once

#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "tests/rig/rig.h"

// A level in play, with the whole game around it.
class BoardRig : public Rig {
 public:
  void StartGame(int level);    // the number that players see; until home shows
  void StartLevel(int level);   // until it can be played
  void RunUntil(const std::function<bool()>& done, double atMost = 20);

  bool isTaught = true;   // has seen all tutorials

  static Ref<GameLogicController> Board() { return GameLogicController::I(); }
  static GameManager& Root() { return *GameManager::I(); }
};
