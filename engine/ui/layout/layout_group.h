#pragma once

#include "engine/ui/layout/layout.h"

ENUM(LayoutAnchor, TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight)

// Places its node's active children. What is changed by code counts at the next layout.
class LayoutGroup : public LayoutController, public LayoutSource {
  COMPONENT(LayoutGroup, LayoutController)

 public:
  LayoutAnchor childAlignment = LayoutAnchor::TopLeft;
  Vec4 padding;   // left, top, right, bottom; may be negative

 protected:
  std::vector<Node*> Children() const;   // those that are placed
  // Of a child, along one axis: `from` is the distance from the group's left or upper edge.
  static void Place(Node& child, LayoutAxis axis, float from);
  static void Place(Node& child, LayoutAxis axis, float from, float size);
  float AlignedStart(LayoutAxis axis, float needed) const;   // where content of that length begins
  float Room(LayoutAxis axis) const;                         // inside the padding
  float Padding(LayoutAxis axis) const { return axis == LayoutAxis::Horizontal ? padding.x + padding.z : padding.y + padding.w; }
  float Alignment(LayoutAxis axis) const;   // 0: left or top, 1: right or bottom
};
