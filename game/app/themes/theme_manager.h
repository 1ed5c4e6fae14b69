#pragma once

#include "game/core/singletons.h"

class Button;
class ColorChangableComponent;
class Sprite;

// Switches the game between its light and its dark look, which the player's data remembers.
class ThemeManager : public SceneSingleton<ThemeManager> {
  COMPONENT(ThemeManager, Component)

 public:
  inline static Static<Signal<bool>> OnThemeChanged;   // whether it is dark now

  void UpdateTheme();   // shows what the player chose
  void OnChangeThemeClicked();
  void OnSetTheme(bool isDark);   // only shows it
  void FindColorChangeableComponents();

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  std::vector<Shared<Sprite>> _sprites;     // of the theme buttons: light, dark
  std::vector<Ref<Button>> _buttonThemes;   // the first two show them
  std::vector<Ref<ColorChangableComponent>> _colorChangableComponents;
};
