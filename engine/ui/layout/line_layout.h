#pragma once

#include "engine/ui/layout/layout_group.h"

// What rows and columns have in common.
class LineLayout : public LayoutGroup {
  COMPONENT(LineLayout, LayoutGroup)

 public:
  float spacing = 0;                                  // may be negative
  bool controlWidth = false, controlHeight = false;   // children get the size they need, else they keep theirs
  bool expandWidth = false, expandHeight = false;     // what is left over is shared out among them
  bool reversed = false;                              // the last child comes first

  LayoutSize Measure(LayoutAxis axis) const override;
  void Arrange(LayoutAxis axis) override;
  void ListSettings(std::vector<float>& settings) const override;

 protected:
  virtual LayoutAxis Along() const = 0;

 private:
  LayoutSize SizeOf(const Node& child, LayoutAxis axis) const;
};

class HorizontalLayout : public LineLayout {
  COMPONENT(HorizontalLayout, LineLayout)
  LayoutAxis Along() const override { return LayoutAxis::Horizontal; }
};

class VerticalLayout : public LineLayout {
  COMPONENT(VerticalLayout, LineLayout)
  LayoutAxis Along() const override { return LayoutAxis::Vertical; }
};
