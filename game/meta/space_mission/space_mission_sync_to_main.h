#pragma once

#include "engine/base/static.h"

// The race against the computer, as the rest of the game sees it. There is none yet.
class SpaceMissionSyncToMain {
 public:
  static bool Exists() { return false; }
  static bool IsInitialized() { return false; }   // it has a mission and is online
  static void InitSpaceMissionEvent() {}
  static void ShowMiniBottomBanner(bool /*isShow*/, bool /*isShowWinFx*/) {}
  static bool AbleToShowAutoPopup() { return false; }   // opens it if it is due
  static void SetWinLoseSpaceMissionAfterPlay(bool /*won*/) {}
};

struct SM_HomeBtnIncreaseFxCtrl {
  inline static Static<bool> WaitForAnotherAnim{false};   // its steps fly after those of the other features
};
