/*
 * Carries an entry from a list to the row component that draws it, and moves, sizes and hides the
 * view. A row that measures itself reports back through UpdateHeight, which finds the entry by the
 * index that the list keeps current.
 */
#include "game/social/kit/lists/infinite_scroll_binder_base.h"

#include "engine/time/tween.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"

DESCRIBE(InfiniteScrollBinderBase)

IInfiniteScrollItem& InfiniteScrollBinderBase::InfiniteScrollItem() const {
  if (const auto item = TryGet<IInfiniteScrollItem>()) return *item;
  throw MissingObject(GetNode()->Path() + " is a row of a list, but has no component that implements IInfiniteScrollItem");
}

void InfiniteScrollBinderBase::UpdateHeight(float height) {
  if (parentList) parentList->UpdateItemHeight(itemIndex, height);
}

void InfiniteScrollBinderBase::Hide() {
  isUpdate = false;
  shown = -1;   // whoever changes an entry while it is out of sight sees the change when it comes back
  if (!GetNode()->ActiveSelf()) return;
  SetActive(false);
  InfiniteScrollItem().Hide();
}

void InfiniteScrollBinderBase::UpdateItemData(const Value& next, int index, bool forceUpdate) {
  isUpdate = forceUpdate;
  data = next;
  // Set before the row draws, since it may call UpdateHeight from there.
  itemIndex = index;
  InfiniteScrollItem().UpdateItemData(data);
  isUpdate = false;
}

void InfiniteScrollBinderBase::SetItemPosition(Vec2 place, bool anim) {
  // The y is compared with the target, not the present place, so a slide already heading there
  // isn't cut short.
  if (place.y == positionY && place.x == GetNode()->AnchoredPosition().x) return;
  positionY = place.y;
  tween::Of(GetNode()).Kill();
  if (!anim) return GetNode()->SetAnchoredPosition(place);
  InfiniteScrollItem().MoveAnimation(place, Action<>([this, place] { MoveAnim(place); }).With(this));
}

// Rows close a gap upwards: one that would come down enters from below instead.
void InfiniteScrollBinderBase::MoveAnim(Vec2 position) {
  // Up is larger. For a target of -300 and a height of 80, a row at -100 starts from -380, while
  // one at -500 starts where it is.
  const float from = PositionY() > positionY ? position.y - GetNode()->Size().y : PositionY();
  GetNode()->SetAnchoredPosition({position.x, from});
  tween::MoveAnchoredAlong(GetNode(), tween::Axis::Y, positionY, 0.25f).Ease(Ease::OutQuad);
}

void InfiniteScrollBinderBase::SetHeight(float height) {
  const Vec2 size = GetNode()->Size();
  if (size.y != height) GetNode()->SetSizeDelta({GetNode()->Anchors().sizeDelta.x, height});
}

void InfiniteScrollBinderBase::OnRemove() {
  // The visible ranges of list and grid never include -1, so the next binding hides this view and
  // frees it.
  itemIndex = -1;
  InfiniteScrollItem().OnRemove();
}
