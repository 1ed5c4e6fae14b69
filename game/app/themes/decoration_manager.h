#pragma once

#include "game/core/singletons.h"

// The decoration of a season around home and board, on when remote configuration says so.
class DecorationManager : public SceneSingleton<DecorationManager> {
  COMPONENT(DecorationManager, Component)

 public:
  void SetTheme();                 // as remote configuration says
  void UpdateButtonDecoration();   // what fits to the banner below
  void SwitchTheme();

 private:
  Ref<Node> _decorBottom, _decorBottomInBanner, EventDecorCanvas;
};
