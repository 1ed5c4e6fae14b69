#pragma once

#include "engine/scene/component.h"

// The sound and the haptic tap of a press, for anything that can be touched, usable or not.
class ButtonTapSound : public Component {
  COMPONENT(ButtonTapSound, Component)

 protected:
  void OnCreate() override;

 private:
  void OnPressed();

  bool playSoundByDefault = true, vibrateByDefault = true;
};
