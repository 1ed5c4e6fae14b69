#pragma once

#include "engine/ui/layout.h"

// Overrules what layouts learn about its node. -1: no opinion.
class LayoutElement : public Component {
  COMPONENT(LayoutElement, Component)

 public:
  bool ignoreLayout = false;
  float minWidth = -1, minHeight = -1;
  float preferredWidth = -1, preferredHeight = -1;
  float flexibleWidth = -1, flexibleHeight = -1;
};
