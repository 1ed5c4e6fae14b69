#pragma once

#include "game/core/singletons.h"

// Where iOS tells that the game leaves the screen.
class iOSDelegate : public Component {
  COMPONENT(iOSDelegate, Component)

 public:
  void DidEnterBackground();   // may show an advertisement for the way back

 protected:
  void OnPause(bool isPaused) override;
};

// Takes part in no measuring yet.
class AndroidPerformanceTunerManager : public SceneSingleton<AndroidPerformanceTunerManager> {
  COMPONENT(AndroidPerformanceTunerManager, Component)
};
