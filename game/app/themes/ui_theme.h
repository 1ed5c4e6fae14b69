#pragma once

#include "engine/ui/graphics/image.h"
#include "game/app/themes/component_theme.h"

// An image that has a picture for each look, or none: then it is off.
class UITheme : public ComponentTheme {
  COMPONENT(UITheme, ComponentTheme)

 public:
  void SetTheme(int themeIndex) override;

 private:
  Ref<Image> _image;
  Shared<Sprite> _spriteThemeDefault, _spriteTheme1;
};
