#pragma once

#include "game/core/singletons.h"

// Asks for the permission to track, where the system wants that.
class ATTController : public SceneSingleton<ATTController> {
  COMPONENT(ATTController, Component)

 public:
  static constexpr const char* ClickedATTSettingKey = "ClickedATTSettingKey";

  static void Init() {}
  static void SetUsedToShowATT();
  static bool UsedToShowATTNative();          // the system has asked before
  static void CheckAndTrackEventReaskATT();   // after a visit to the system's settings
  static void OnGoToSettingClicked() {}
};
