#pragma once

#include "engine/ui/graphics/image.h"
#include "game/app/themes/component_theme.h"

// The same as UITheme for a picture that stands in the world.
class SpriteTheme : public ComponentTheme {
  COMPONENT(SpriteTheme, ComponentTheme)

 public:
  void SetTheme(int themeIndex) override;

 private:
  Ref<Image> _spriteRenderer;
  Shared<Sprite> _spriteThemeDefault, _spriteTheme1;
};
