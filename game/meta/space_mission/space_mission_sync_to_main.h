#pragma once

#include "game/core/singletons.h"

// Between the race and the game. There is none while no race is set up.
class SpaceMissionSyncToMain : public SceneSingleton<SpaceMissionSyncToMain> {
  COMPONENT(SpaceMissionSyncToMain, Component)

 public:
  virtual void SetWinLoseSpaceMissionAfterPlay(bool /*isWin*/) {}
  virtual void ShowMiniBottomBanner(bool /*isShow*/, bool /*isShowWinFx*/) {}
  virtual bool IsBottomBannerShowing() const { return false; }
  virtual void CheckOpenBannerIfSpaceMissionFromPreBoosterPopup() {}
  virtual int GetCurrentStep() const { return 0; }
  virtual int GetTotalStepInStage() const { return 0; }
};
