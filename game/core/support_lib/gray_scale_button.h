#pragma once

#include "engine/scene/component.h"

class Graphic;
class Image;

namespace MetaLayer::SupportLib {

// A button's look in its colours or in grey. Whether it can be pressed is another matter.
class GrayScaleButton : public Component {
  COMPONENT(GrayScaleButton, Component)

 public:
  void SetGrayScale();
  void SetNormal();
  static Colour ConvertToGrayScale(Colour color);

 protected:
  void OnCreate() override;

 private:
  void Show(const List<Colour>& colours, float effectAmount);

  Ref<Image> _imageButton;
  List<Ref<Graphic>> _maskableGraphics;
  List<Colour> originColor, grayScaleColor;   // one for each graphic

  inline static Static<Colour> tempColor;   // the last grey
};

}   // namespace MetaLayer::SupportLib
