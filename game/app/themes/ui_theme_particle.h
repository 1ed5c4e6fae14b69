#pragma once

#include "game/app/themes/component_theme.h"

// There only with the decoration.
class UIThemeParticle : public ComponentTheme {
  COMPONENT(UIThemeParticle, ComponentTheme)

 public:
  void SetTheme(int themeIndex) override;
};
