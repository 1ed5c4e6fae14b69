#pragma once

#include "game/core/singletons.h"

// The race against the computer, as the rest of the game sees it. There is none while no race is set up: then nothing happens here.
class SpaceMissionSyncToMain : public SceneSingleton<SpaceMissionSyncToMain> {
  COMPONENT(SpaceMissionSyncToMain, Component)

 public:
  static bool Exists() { return static_cast<bool>(I()); }
  static bool IsInitialized() { return false; }   // it has a mission and is online
  static void InitSpaceMissionEvent() {}
  static bool AbleToShowAutoPopup() { return false; }              // opens it if it is due
  static void SetWinLoseSpaceMissionAfterPlay(bool /*isWin*/) {}   // a step ahead, or back to the start

  static void ShowMiniBottomBanner(bool /*isShow*/, bool /*isShowWinFx*/) {}
  static bool IsBottomBannerShowing() { return false; }
  static void CheckOpenBannerIfSpaceMissionFromPreBoosterPopup() {}
  static int GetCurrentStep() { return 0; }
  static int GetTotalStepInStage() { return 0; }
};

struct SM_HomeBtnIncreaseFxCtrl {
  inline static Static<bool> WaitForAnotherAnim{false};   // its steps fly after those of the other features
};
