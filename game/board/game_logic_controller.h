#pragma once

#include "game/core/singletons.h"

// The board: what lies on it, and the tray.
class GameLogicController : public SceneSingleton<GameLogicController> {
  COMPONENT(GameLogicController, Component)

 public:
  void SetActiveBoxManager(bool /*isActive*/, bool /*withAnim*/) {}   // shows or hides the tray
};
