#pragma once

#include "engine/ui/layout/layout.h"

ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

// Gives its node the size that its content needs.
class ContentSizeFitter : public LayoutController {
  COMPONENT(ContentSizeFitter, LayoutController)

 public:
  FitMode horizontalFit = FitMode::Unconstrained, verticalFit = FitMode::Unconstrained;

  void Arrange(LayoutAxis axis) override;
  void ListSettings(std::vector<float>& settings) const override;
};
