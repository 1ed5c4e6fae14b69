/*
 * Holds what the groups share, which is choosing the children, aligning content and placing a
 * child along one axis, and builds rows, columns and grids on it. Measure tells how much room the
 * content needs with its padding; Arrange then divides the room the node really has. Each axis is
 * handled by a call of its own, and a grid's height depends on the node's width, so widths have to
 * be settled first.
 */
#include "engine/ui/layout/layout_group.h"

#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/layout/line_layout.h"

DESCRIBE(LayoutGroup, FIELDS(childAlignment, padding))
DESCRIBE(LineLayout, FIELDS(spacing, controlWidth, controlHeight, expandWidth, expandHeight, reversed))
DESCRIBE(HorizontalLayout)
DESCRIBE(VerticalLayout)
DESCRIBE(GridLayout, FIELDS(cellSize, spacing, startCorner, startsDown, constraint, count, alignLastLine))

namespace {

float Part(Vec2 v, LayoutAxis axis) { return axis == LayoutAxis::Horizontal ? v.x : v.y; }

}   // namespace

// Measuring and arranging both go through this list, so a child that is left out takes no room and
// no gap either.
std::vector<Node*> LayoutGroup::Children() const {
  std::vector<Node*> all;
  for (const auto& child : GetNode()->ChildList()) {
    if (!child->ActiveSelf() || !child->HasRect()) continue;
    const Ref<LayoutElement> element = child->TryGet<LayoutElement>();
    if (!element || !element->ignoreLayout) all.push_back(child.get());
  }
  return all;
}

void LayoutGroup::Place(Node& child, LayoutAxis axis, float from) { Place(child, axis, from, Part(child.Size(), axis)); }

// Ties the child to the parent's left or upper edge, so that sizeDelta is its size, and leaves the
// other axis alone. As y points up, distances from the top become negative: from 20, size 100 and
// a pivot of 0.5 give x = 70 or y = -70.
void LayoutGroup::Place(Node& child, LayoutAxis axis, float from, float size) {
  Anchoring a = child.Anchors();
  if (axis == LayoutAxis::Horizontal) {
    a.min.x = a.max.x = 0;
    a.sizeDelta.x = size;
    a.position.x = from + size * a.pivot.x;
  } else {
    a.min.y = a.max.y = 1;
    a.sizeDelta.y = size;
    a.position.y = -from - size * (1 - a.pivot.y);
  }
  child.SetAnchoring(a);
}

// Relies on the order of LayoutAnchor, three to a row. Right is 5: 5 % 3 = 2 gives 1 across, 5 / 3
// = 1 gives 0.5 down.
float LayoutGroup::Alignment(LayoutAxis axis) const {
  const int place = static_cast<int>(childAlignment);
  return static_cast<float>(axis == LayoutAxis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::Room(LayoutAxis axis) const { return Part(GetNode()->Size(), axis) - Padding(axis); }

// Content longer than the room makes the difference negative and sticks out according to the
// alignment: with a left padding of 10, room 300 and centred content of 400, it starts at -40.
float LayoutGroup::AlignedStart(LayoutAxis axis, float needed) const {
  return (axis == LayoutAxis::Horizontal ? padding.x : padding.y) + (Room(axis) - needed) * Alignment(axis);
}

// ---------------------------------------------------------------- rows and columns

LayoutSize LineLayout::SizeOf(const Node& child, LayoutAxis axis) const {
  const bool across = axis == LayoutAxis::Horizontal;
  LayoutSize size;
  if (across ? controlWidth : controlHeight)
    size = MeasureNode(child, axis);
  else
    size.min = size.preferred = Part(child.Size(), axis);
  // Expanding gives a share to children that ask for none; one that asks for more than 1 keeps its
  // larger share.
  if (across ? expandWidth : expandHeight) size.flexible = std::max(size.flexible, 1.0f);
  return size;
}

LayoutSize LineLayout::Measure(LayoutAxis axis) const {
  LayoutSize all;
  const std::vector<Node*> children = Children();
  for (const Node* child : children) {
    const LayoutSize one = SizeOf(*child, axis);
    if (axis == Along())
      all.min += one.min, all.preferred += one.preferred, all.flexible += one.flexible;
    else
      all = {std::max(all.min, one.min), std::max(all.preferred, one.preferred), std::max(all.flexible, one.flexible)};
  }
  // Gaps lie only between children: three of 100 with spacing 10 and 20 of padding need 340 along
  // the line.
  const float between = axis == Along() && !children.empty() ? spacing * static_cast<float>(children.size() - 1) : 0;
  all.min += between + Padding(axis), all.preferred += between + Padding(axis);
  return all;
}

void LineLayout::Arrange(LayoutAxis axis) {
  std::vector<Node*> children = Children();
  if (children.empty()) return;
  if (reversed) std::reverse(children.begin(), children.end());
  const bool controls = axis == LayoutAxis::Horizontal ? controlWidth : controlHeight;
  const float room = Room(axis);
  if (axis != Along()) {
    for (Node* child : children) {
      const LayoutSize size = SizeOf(*child, axis);
      // With room 200, a child of minimum 50 and preferred 120 gets 120, or all 200 if it is
      // flexible. With room 30 it still gets 50 and sticks out.
      const float length =
          controls ? std::clamp(room, size.min, size.flexible > 0 ? std::max(room, size.min) : size.preferred) : Part(child->Size(), axis);
      Place(*child, axis, AlignedStart(axis, length), length);
    }
    return;
  }

  // Between what all need at least and what they would like, each gets its share; what is left over goes to the flexible ones.
  const LayoutSize all = Measure(axis);
  // The sums from Measure contain the padding and Room does not, hence the corrections here and
  // below.
  const float padding = Padding(axis), wanted = all.preferred - padding;
  // Two children of minimum 50 and preferred 100 in a room of 150 get a share of 0.5, so 75 each.
  // If both sums are equal there is nothing to divide by, and the share is 1.
  const float share = all.preferred > all.min ? Clamp01((room + padding - all.min) / (all.preferred - all.min)) : 1;
  // In a room of 260 the same two, with flexible 1 and 2, have 60 left over: 20 per unit, so they
  // become 120 and 140 long.
  const float extra = all.flexible > 0 ? std::max(room - wanted, 0.0f) / all.flexible : 0;
  float at = AlignedStart(axis, extra > 0 ? room : all.min + (all.preferred - all.min) * share - padding);
  for (Node* child : children) {
    const LayoutSize size = SizeOf(*child, axis);
    const float place = Lerp(size.min, size.preferred, share) + extra * size.flexible;
    const float length = controls ? place : Part(child->Size(), axis);
    // A child that keeps its own size is aligned within its place. The next one starts after the
    // place, not after the child.
    Place(*child, axis, at + (place - length) * Alignment(axis), length);
    at += place + spacing;
  }
}

void LineLayout::ListSettings(std::vector<float>& s) const {
  // The switches become bits of one number, so that each combination differs: controlWidth with
  // reversed is 1 + 16 = 17.
  const int flags = controlWidth | controlHeight << 1 | expandWidth << 2 | expandHeight << 3 | reversed << 4;
  s.insert(s.end(), {static_cast<float>(childAlignment), padding.x, padding.y, padding.z, padding.w, spacing, static_cast<float>(flags)});
}

// ---------------------------------------------------------------- grids

GridLayout::Cells GridLayout::Count(int children, float width) const {
  // Rounds up, so 7 children in lines of 3 make 3 lines. The callers below raise a count under 1
  // to 1, which keeps the divisor from being zero.
  const auto lines = [&](int each) { return (children + each - 1) / each; };
  if (constraint == GridCount::Columns) return {std::max(count, 1), lines(std::max(count, 1))};
  if (constraint == GridCount::Rows) return {lines(std::max(count, 1)), std::max(count, 1)};
  const float step = cellSize.x + spacing.x;
  const int columns =
      step > 0 ? std::max(1, static_cast<int>(std::floor((width - Padding(LayoutAxis::Horizontal) + spacing.x + 0.001f) / step))) : children;
  return {columns, lines(columns)};
}

LayoutSize GridLayout::Measure(LayoutAxis axis) const {
  const int children = static_cast<int>(Children().size());
  const bool across = axis == LayoutAxis::Horizontal;
  Cells cells = Count(children, GetNode()->Size().x);
  // The wish for width must not depend on the present width, so a flexible grid asks for a near
  // square: 7 children want 3 columns. Its minimum is a single column.
  if (across && constraint == GridCount::Flexible) cells.columns = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))));
  const auto length = [&](int number) {
    return static_cast<float>(number) * (Part(cellSize, axis) + Part(spacing, axis)) - (number > 0 ? Part(spacing, axis) : 0) + Padding(axis);
  };
  const float all = length(across ? cells.columns : cells.rows);
  return {across && constraint == GridCount::Flexible ? length(std::min(children, 1)) : all, all, 0};
}

void GridLayout::Arrange(LayoutAxis axis) {
  const std::vector<Node*> children = Children();
  const int number = static_cast<int>(children.size());
  if (number == 0) return;
  const bool across = axis == LayoutAxis::Horizontal;
  const Cells cells = Count(number, GetNode()->Size().x);
  const int inLine = startsDown ? cells.rows : cells.columns;   // cells of a full line
  const bool runs = across != startsDown;                       // whether lines run along this axis
  const int lines = (number + inLine - 1) / inLine;
  const float step = Part(cellSize, axis) + Part(spacing, axis);
  const auto length = [&](int n) { return static_cast<float>(n) * step - Part(spacing, axis); };
  const int corner = static_cast<int>(startCorner);
  const bool backwards = across ? corner % 2 : corner / 2;

  for (int i = 0; i < number; i++) {
    const int line = i / inLine;
    // Fewer children than a full line are aligned as the shorter line they make: 3 children in 5
    // columns count as 3.
    int here = runs ? std::min(inLine, number) : lines;
    // With 7 children in 3 columns the last line holds 7 - 2 * 3 = 1, which is then aligned alone
    // instead of standing under the first column.
    if (runs && alignLastLine && line == lines - 1) here = number - line * inLine;
    int place = runs ? i % inLine : line;
    if (backwards) place = here - 1 - place;
    Place(*children[static_cast<size_t>(i)], axis, AlignedStart(axis, length(here)) + static_cast<float>(place) * step, Part(cellSize, axis));
  }
}

void GridLayout::ListSettings(std::vector<float>& s) const {
  const int flags = startsDown | alignLastLine << 1;
  s.insert(s.end(), {static_cast<float>(childAlignment), padding.x, padding.y, padding.z, padding.w, cellSize.x, cellSize.y, spacing.x, spacing.y,
                     static_cast<float>(startCorner), static_cast<float>(constraint), static_cast<float>(count), static_cast<float>(flags)});
}
