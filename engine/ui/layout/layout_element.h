#pragma once

#include "engine/ui/layout/layout.h"

// Overrules what layouts learn about its node. -1: no opinion. What is changed by code counts at the next layout.
class LayoutElement : public LayoutController {
  COMPONENT(LayoutElement, LayoutController)

 public:
  bool ignoreLayout = false;
  float minWidth = -1, minHeight = -1;
  float preferredWidth = -1, preferredHeight = -1;
  float flexibleWidth = -1, flexibleHeight = -1;

  void Arrange(LayoutAxis axis) override;   // tells those above that place it
  void ListSettings(std::vector<float>& settings) const override;
};
