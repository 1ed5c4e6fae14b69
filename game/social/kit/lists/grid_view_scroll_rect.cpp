/*
 * Lays equal cells out row by row and works out which of them the view shows. Places follow from
 * index and content width and are stored with the entries, so a resize or a removal computes them
 * anew before views are bound.
 */
#include "game/social/kit/lists/grid_view_scroll_rect.h"

DESCRIBE(GridViewScrollRect, FIELDS(Columns, topSpacing, botSpacing, ItemSize, itemSpacing))

Vec2 GridViewScrollRect::PlaceOf(int index) const {
  const auto columns = static_cast<float>(Columns);
  // The spare width is shared among the gaps between columns and both edges: 4 cells of 100 in a
  // content of 500 give (500 - 400) / 5 = 20, so they start at 20, 140, 260 and 380.
  const float gap = (Content()->Size().x - ItemSize.x * columns) / (columns + 1);
  return {gap + (gap + ItemSize.x) * static_cast<float>(index % Columns),
          topSpacing + (ItemSize.y + itemSpacing.y) * static_cast<float>(index / Columns)};
}

void GridViewScrollRect::AddItemData(Value data, int itemID) {
  Append({.ItemID = itemID, .Height = ItemSize.y, .Position = PlaceOf(ListItemElementCount()), .Data = std::move(data)});
}

void GridViewScrollRect::OnResized() {
  for (int i = 0; i < ListItemElementCount(); i++) items[static_cast<size_t>(i)].Position = PlaceOf(i);
}

float GridViewScrollRect::ContentHeight() const {   // with room for the next cell
  // Whole division, plus one below: 7 cells in 4 columns get 2 rows, 8 cells get 3.
  const auto rows = static_cast<float>(ListItemElementCount() / Columns);
  return topSpacing + botSpacing + ItemSize.y * (rows + 1) + itemSpacing.y * rows;
}

RecyclingScrollRect::Range GridViewScrollRect::VisibleRange() const {
  const int count = ListItemElementCount();
  const float from = Offset(), to = from + View()->Size().y;
  // The last cell stays the end when no row reaches the view's lower edge. An empty grid yields 0
  // to -1, which binds nothing.
  Range range{-1, count - 1};
  float edge = topSpacing;
  for (int row = 1; row <= count / Columns + 1; row++) {
    edge += ItemSize.y + itemSpacing.y;
    if (from < edge && range.top < 0) range.top = Columns * (row - 1);
    if (to > edge) continue;
    range.bot = std::min(count - 1, row * Columns - 1);
    break;
  }
  range.top = std::max(range.top, 0);
  return range;
}

void GridViewScrollRect::PlaceView(InfiniteScrollBinderBase& view, int index, bool anim) {
  const Vec2 place = GetPositionAt(index);
  view.SetItemPosition({place.x, -place.y}, anim);
}

void GridViewScrollRect::Shape(Node& view) const {
  Anchoring place = view.Anchors();
  place.min = place.max = place.pivot = {0, 1};
  place.sizeDelta = ItemSize;
  view.SetAnchoring(place);
}
