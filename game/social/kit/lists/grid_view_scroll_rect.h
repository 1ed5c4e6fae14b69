#pragma once

#include "game/social/kit/lists/recycling_scroll_rect.h"

// A grid of equal cells, whose columns share the width evenly.
class GridViewScrollRect : public RecyclingScrollRect {
  COMPONENT(GridViewScrollRect, RecyclingScrollRect)

 public:
  void AddItemData(Value data, int itemID = 0);
  Vec2 GetPositionAt(int index) const { return Has(index) ? items[static_cast<size_t>(index)].Position : Vec2(); }
  int Columns = 4;

 protected:
  Range VisibleRange() const override;
  float ContentHeight() const override;
  void PlaceView(InfiniteScrollBinderBase& view, int index, bool anim) override;
  void Shape(Node& view) const override;
  void OnResized() override;   // and after a removal: the others move up

 private:
  Vec2 PlaceOf(int index) const;

  float topSpacing = 20, botSpacing = 20;
  Vec2 ItemSize = {100, 100};
  Vec2 itemSpacing = {15, 15};   // only y: between the rows
};
