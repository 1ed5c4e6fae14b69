#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"

namespace Module::UIHelpers {

// Switches all images and texts of a panel between their colours and grey.
class GrayScalePanel : public Component {
  COMPONENT(GrayScalePanel, Component)

 public:
  void Init();   // notes what there is and its colours, once
  void SetGrayScaleColor();
  void SetNormalColor();

 private:
  void Show(const std::vector<Colour>& colours, float grey);

  std::vector<Ref<Image>> images;
  std::vector<Ref<Text>> texts;
  std::vector<Colour> originColor, grayScaleColor;   // of the texts
  bool isInitialized = false;
};

}   // namespace Module::UIHelpers
