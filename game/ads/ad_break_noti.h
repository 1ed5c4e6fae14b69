#pragma once

#include "game/core/singletons.h"

// During play: the seconds until the next ad may come, and afterwards the offer to be rid of them.
class AdBreakNoti : public SceneSingleton<AdBreakNoti> {
  COMPONENT(AdBreakNoti, Component)

 public:
  void OnUpdate() override;   // the game root calls it, on each frame in which play runs
  bool CanShowAdBreak();
  void OnShow();
  void OnHide();
  void OnShowNoAds();
  void OnHideNoAds();
  void HideAll();

  float timeShowNoAdsRemain = 0;   // seconds that the offer still stays

 protected:
  void OnCreate() override { SetEnabled(false); }   // so that only the game root updates it
};
