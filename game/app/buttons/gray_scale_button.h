#pragma once

#include "engine/ui/graphics/image.h"

namespace EffectButton {

// Switches a button between its colours and grey. What counts are the colours that it was created with.
class GrayScaleButton : public Component {
  COMPONENT(GrayScaleButton, Component)

 public:
  void SetGrayScale();
  void SetNormal();

 protected:
  void OnCreate() override;

 private:
  void Show(const std::vector<Colour>& colours, float grey);

  Ref<Image> _imageButton;
  std::vector<Ref<Graphic>> _maskableGraphics;
  std::vector<Colour> originColor, grayScaleColor;
};

}   // namespace EffectButton
