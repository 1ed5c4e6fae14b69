#pragma once

#include "engine/scene/component.h"

// Switches something between its usual look (0) and that of a season's decoration (1). Other numbers change nothing.
class ComponentTheme : public Component {
  COMPONENT(ComponentTheme, Component)

 public:
  virtual void SetTheme(int /*themeIndex*/) {}
};
