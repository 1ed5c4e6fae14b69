#pragma once

#include "game/core/singletons.h"

// Asks the store once per run whether there is a newer version, if remote configuration wants that, and offers it.
class ForceUpdateManager : public SceneSingleton<ForceUpdateManager> {
  COMPONENT(ForceUpdateManager, Component)

 public:
  void CheckForceUpdate() { StartRoutine(Check()); }
  static void ForceUpdate();   // opens the game's page in the store

 protected:
  void OnStart() override { CheckForceUpdate(); }

 private:
  Routine Check();
};
