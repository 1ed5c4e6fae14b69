#pragma once

#include "game/app/buttons/g_button.h"

namespace MetaLayer::SupportLib {

// The module's buttons: they sound and feel as its host says.
class CustomButton : public GButton {
  COMPONENT(CustomButton, GButton)

 protected:
  void PlaySound(bool isActive) override;
  void Vibrate() override;
};

}   // namespace MetaLayer::SupportLib
