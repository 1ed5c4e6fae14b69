#pragma once

#include "engine/scene/scene.h"

// Wakes what everything else needs, then leads from the splash to the main scene: not before it is loaded and a required consent
// form is answered, and with the values of remote configuration if they come in time.
class SceneLoader : public Component {
  COMPONENT(SceneLoader, Component)

 public:
  void AcceptClicked();
  static bool ConditionToShowAskingATT();   // whether this iOS knows the tracking permission: from 14.5 on

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Routine Load();
  static bool HoldsForConsent(float time);

  Ref<Node> firstSplashPanel1;
  SceneLoad asyncLoad;
};
