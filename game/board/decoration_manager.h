#pragma once

#include "game/core/singletons.h"

// The decoration of a season around home and board.
class DecorationManager : public SceneSingleton<DecorationManager> {
  COMPONENT(DecorationManager, Component)

 public:
  void UpdateButtonDecoration() {}   // what fits to the banner below
  void SetTheme() {}                 // as remote configuration says
};
