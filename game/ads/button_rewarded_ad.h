#pragma once

#include "engine/scene/component.h"

class GButton;

// A button for a rewarded video. It is grey while none is ready.
class ButtonRewardedAd : public Component {
  COMPONENT(ButtonRewardedAd, Component)

 public:
  void SetAction(Action<> callback, const std::string& reason);   // a tap shows a video; the action runs when it pays out
  void StartCheck();                                              // looks once a second whether one is ready
  void StopCheck();

 protected:
  void OnDisable() override { StopCheck(); }

 private:
  Routine Check();

  Ref<GButton> button;
  bool _isRewardAvailable = false;
  RoutineHandle _routine;
};
