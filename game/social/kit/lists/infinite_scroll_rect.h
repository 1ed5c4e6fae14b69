#pragma once

#include "game/social/kit/lists/recycling_scroll_rect.h"

class AnchoredInfiniteScroll;

// A list of rows of any height, from several templates. The player's own row can stay in sight at the edge.
//
//   list->Init({playerRow, loadingRow});
//   list->AddItemData(player, 0);                 and for the own one, right after it:
//   list->SetAnchoredItemData(player, 0);
//   list->DeactiveAllItem();                      before it is filled anew
class InfiniteScrollRect : public RecyclingScrollRect {
  COMPONENT(InfiniteScrollRect, RecyclingScrollRect)

 public:
  void AddItemData(Value data, int itemID = 0, float itemHeight = 0);   // 0: the template's
  void SetAnchoredItemData(const Value& myInfor, int itemID);           // the row added last is the player's own

  float GetItemSize(int index) const;     // the first one's when there is no such row
  float GetPositionAt(int index) const;   // of its top, below the content's
  Ref<Node> GetAnchoredTemplate() const { return GetTemplate(anchoredItemID); }
  void ShapeView(Node& view) const { Shape(view); }   // for copies of a row outside of the list

  void UpdateItemHeight(int index, float height);
  void ScrollingToIndex(int index, float duration);

 protected:
  Range VisibleRange() const override;
  float ContentHeight() const override;
  void PlaceView(InfiniteScrollBinderBase& view, int index, bool anim) override;
  void Shape(Node& view) const override;
  void PrepareView(InfiniteScrollBinderBase& view) override { view.SetInfiniteScroll(this); }
  void OnInit() override;
  void OnCleared() override;

 private:
  friend class AnchoredInfiniteScroll;
  float RowsHeight() const;   // with the room around them
  float FirstRowAt() const;

  bool UsingAnchoredItem = false;
  Ref<AnchoredInfiniteScroll> anchoredInfiniteScroll;
  bool isScaleWidth = false;   // rows are as wide as the content
  float itemSpacing = 5, topSpacing = 25, botSpacing = 250;
  bool standsAtBottom = false;   // while there are too few rows to fill the view
  int anchoredItemID = 0;
};

// Shows a copy of the player's own row at the edge of the list behind which the row itself lies.
class AnchoredInfiniteScroll : public Component {
  COMPONENT(AnchoredInfiniteScroll, Component)

 public:
  virtual void Init();
  void SetMyItemData(int index, const Value& myInfor);   // -1: there is none
  void ScrollToMe();
  void OnClear();

 protected:
  void OnLateUpdate() override;

 private:
  Ref<IInfiniteScrollItem> MakeCopy(const Ref<Node>& holder);
  void Show(bool top, bool bottom);

  Ref<Node> TopDisplay, BotDisplay;   // at the edges of the view
  Ref<IInfiniteScrollItem> topItem, botItem;
  Ref<InfiniteScrollRect> infiniteScroll;
  int myIndex = -1;
};
