/*
 * Breaks the children into lines by their present widths; measuring and arranging both work from
 * these lines. The lines are worked out anew at each call, so the height pass sees what the width
 * pass has changed. Children are moved but keep their size.
 */
#include "engine/ui/layout/flow_layout.h"

DESCRIBE(FlowLayout, FIELDS(spacing))

std::vector<FlowLayout::Line> FlowLayout::Lines() const {
  std::vector<Line> lines;
  for (Node* child : Children()) {
    const Vec2 size = child->Size();
    // The first child opens a line even if it is wider than the room. With room 300 and a gap of
    // 10, two children of 140 fill 290; a third would reach 440 and goes below.
    if (lines.empty() || lines.back().width + spacing.x + size.x > Room(LayoutAxis::Horizontal) + 0.5f) lines.emplace_back();
    Line& line = lines.back();
    line.width += size.x + (line.children.empty() ? 0 : spacing.x);
    line.height = std::max(line.height, size.y);
    line.children.push_back(child);
  }
  return lines;
}

LayoutSize FlowLayout::Measure(LayoutAxis axis) const {
  float length = 0;
  const auto lines = Lines();
  for (const Line& line : lines) length = axis == LayoutAxis::Horizontal ? std::max(length, line.width) : length + line.height;
  if (axis == LayoutAxis::Vertical && !lines.empty()) length += spacing.y * static_cast<float>(lines.size() - 1);
  return {length + Padding(axis), length + Padding(axis), 0};
}

void FlowLayout::Arrange(LayoutAxis axis) {
  const auto lines = Lines();
  // Measure counts the padding in and AlignedStart adds it again, so it is taken off here.
  float down = AlignedStart(LayoutAxis::Vertical, Measure(LayoutAxis::Vertical).preferred - Padding(LayoutAxis::Vertical));
  for (const Line& line : lines) {
    float across = AlignedStart(LayoutAxis::Horizontal, line.width);
    for (Node* child : line.children) {
      axis == LayoutAxis::Horizontal ? Place(*child, axis, across) : Place(*child, axis, down + (line.height - child->Size().y) / 2);
      across += child->Size().x + spacing.x;
    }
    down += line.height + spacing.y;
  }
}

void FlowLayout::ListSettings(std::vector<float>& s) const {
  s.insert(s.end(), {static_cast<float>(childAlignment), padding.x, padding.y, padding.z, padding.w, spacing.x, spacing.y});
}
