#pragma once

#include "game/app/state_manager.h"
#include "game/home/state_home.h"
#include "tests/rig/rig.h"

// The navigator with a home screen and popups that write down what they are told: "B:enter A:appear ".
class AppRig : public Rig {
 protected:
  void SetUp() override;
  void Start(double seconds = 1);   // loads the scene
  void WritePopup(const std::string& name, const std::string& inside = "");

  static std::string Told();   // since the last time
  static Ref<StateManager> Navigator() { return StateManager::I(); }
};
