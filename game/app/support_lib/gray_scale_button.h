#pragma once

#include "game/app/buttons/gray_scale_button.h"

namespace MetaLayer::SupportLib {

// The module's name for it.
class GrayScaleButton : public EffectButton::GrayScaleButton {
  COMPONENT(GrayScaleButton, EffectButton::GrayScaleButton)

 public:
  static Colour ConvertToGrayScale(Colour color);

 private:
  inline static Static<Colour> tempColor;   // the last grey
};

}   // namespace MetaLayer::SupportLib
