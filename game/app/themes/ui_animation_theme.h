#pragma once

#include "game/app/themes/component_theme.h"

// Sways between two angles, and is there only with the decoration.
class UIAnimationTheme : public ComponentTheme {
  COMPONENT(UIAnimationTheme, ComponentTheme)

 public:
  void SetTheme(int themeIndex) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void StartRotation();
  void StopRotation();

  Ref<Node> _rt;
  float _startAngle = 0, _endAngle = 0;
  int theme = 0;
};
