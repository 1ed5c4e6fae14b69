/*
 * Decides at the start of each drag whether this list or the handler around it gets the drag, and
 * keeps to that until the drag ends.
 */
#include "game/social/kit/lists/nested_scroll_rect.h"

DESCRIBE(NestedScrollRect, FIELD_NAMED("IsNestedScroll", isNestedScroll))

void NestedScrollRect::OnPotentialDrag(const PointerEvent& event) {
  // At the press the direction isn't known yet, so both are told.
  if (IsNestedScroll())
    if (const auto around = Around<PotentialDragHandler>()) around->OnPotentialDrag(event);
  ScrollRect::OnPotentialDrag(event);
}

void NestedScrollRect::OnBeginDrag(const PointerEvent& event) {
  const Vec2 way = event.position - event.pressPosition;
  const float across = std::abs(way.x), along = std::abs(way.y);
  // In a list that scrolls only vertically, 30 across and 10 along goes to the parent; equal
  // distances stay here.
  _routeToParent = IsNestedScroll() && ((!Horizontal() && across > along) || (!Vertical() && across < along));
  if (!_routeToParent) return ScrollRect::OnBeginDrag(event);
  if (const auto around = Around<BeginDragHandler>()) around->OnBeginDrag(event);
}

void NestedScrollRect::OnDrag(const PointerEvent& event) {
  if (!_routeToParent) return ScrollRect::OnDrag(event);
  if (const auto around = Around<DragHandler>()) around->OnDrag(event);
}

void NestedScrollRect::OnEndDrag(const PointerEvent& event) {
  if (!std::exchange(_routeToParent, false)) return ScrollRect::OnEndDrag(event);
  if (const auto around = Around<EndDragHandler>()) around->OnEndDrag(event);
}
