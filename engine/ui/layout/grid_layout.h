#pragma once

#include "engine/ui/layout/layout_group.h"

ENUM(GridCorner, TopLeft, TopRight, BottomLeft, BottomRight)
ENUM(GridCount, Flexible, Columns, Rows)

// Equal cells in lines.
class GridLayout : public LayoutGroup {
  COMPONENT(GridLayout, LayoutGroup)

 public:
  Vec2 cellSize = {100, 100}, spacing;
  GridCorner startCorner = GridCorner::TopLeft;
  bool startsDown = false;                      // fills columns before rows
  GridCount constraint = GridCount::Flexible;   // Columns, Rows: there are `count` of them
  int count = 2;
  bool alignLastLine = false;   // an incomplete last line follows the alignment by itself

  LayoutSize Measure(LayoutAxis axis) const override;
  void Arrange(LayoutAxis axis) override;
  void ListSettings(std::vector<float>& settings) const override;

 private:
  struct Cells {
    int columns, rows;
  };
  Cells Count(int children, float width) const;
};
