#pragma once

#include "engine/ui/layout/layout_group.h"

// Children side by side while their line has room, then on the next one: narrow cards beside each other, wide ones below.
class FlowLayout : public LayoutGroup {
  COMPONENT(FlowLayout, LayoutGroup)

 public:
  Vec2 spacing;

  LayoutSize Measure(LayoutAxis axis) const override;
  void Arrange(LayoutAxis axis) override;
  void ListSettings(std::vector<float>& settings) const override;

 private:
  struct Line {
    std::vector<Node*> children;
    float width = 0, height = 0;
  };
  std::vector<Line> Lines() const;
};
