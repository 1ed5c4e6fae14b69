#pragma once

#include <limits>

#include "engine/scene/node.h"
#include "game/social/kit/lists/infinite_scroll_item.h"

class InfiniteScrollRect;
class RecyclingScrollRect;

// Ties a view of a recycling list to the entry that it shows. Lists add it to templates without one.
class InfiniteScrollBinderBase : public Component {
  COMPONENT(InfiniteScrollBinderBase, Component)

 public:
  const Ref<Node>& LayoutRect() const { return GetNode(); }
  float PositionY() const { return GetNode()->AnchoredPosition().y; }
  const Value& Data() const { return data; }
  int ItemIndex() const { return itemIndex; }   // -1: it shows none
  bool IsUpdate() const { return isUpdate; }    // inside UpdateItemData: the entry's data was replaced, not only scrolled into sight
  Ref<InfiniteScrollRect> ParentInfiniteScrollRect() const { return parentList; }   // none in a grid

  // For rows whose height follows their content.
  void UpdateHeight(float height);

  // ---- for the lists
  void Hide();
  void UpdateItemData(const Value& next, int index, bool forceUpdate);
  void SetItemPosition(Vec2 place, bool anim);
  void SetHeight(float height);
  void SetInfiniteScroll(Ref<InfiniteScrollRect> list) { parentList = std::move(list); }
  void OnRemove();

 protected:
  virtual void MoveAnim(Vec2 position);
  IInfiniteScrollItem& InfiniteScrollItem() const;   // throws when the view has none

 private:
  friend class RecyclingScrollRect;

  int itemID = 0, itemIndex = -1;
  int64_t shown = -1;   // which version of which entry
  bool isUpdate = false;
  Value data;
  Ref<InfiniteScrollRect> parentList;
  float positionY = std::numeric_limits<float>::lowest();   // where it goes
};
