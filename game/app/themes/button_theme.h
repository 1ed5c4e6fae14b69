/*
 * Gives a button a resting and a pressed picture for each of the two looks.
 */
#pragma once

#include "engine/ui/controls/button.h"
#include "game/app/themes/component_theme.h"

class ButtonTheme : public ComponentTheme {
  COMPONENT(ButtonTheme, ComponentTheme)

 public:
  void SetTheme(int themeIndex) override;

 private:
  Ref<Button> _button;
  Shared<Sprite> _spriteThemeDefault, _spriteThemeDefaultHover, _spriteTheme1, _spriteTheme1Hover;
};
