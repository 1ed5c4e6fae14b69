#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"

// Lets a hidden box glow, softly and without end.
class HiddenObjectHighlighter : public Component {
  COMPONENT(HiddenObjectHighlighter, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override { glow.Kill(); }

 private:
  Tween glow;
};
