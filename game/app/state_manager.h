#pragma once

#include "game/core/singletons.h"

// The navigator of screens and popups.
class StateManager : public SingletonComponent<StateManager> {
  COMPONENT(StateManager, Component)

 public:
  inline static Static<bool> Initialized{false};   // the first screen shows

  void LoadOfflinePopup();
  void ShowOfflinePopup();
  void HideOfflinePopup();
};
