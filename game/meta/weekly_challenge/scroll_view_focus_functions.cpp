/*
 * Finds the normalised scroll position that brings a point of the content to the middle of the
 * view, and sets it. An item is first reduced to its middle point, so the overload for points does
 * the arithmetic for both.
 */
#include "game/meta/weekly_challenge/scroll_view_focus_functions.h"

void ScrollViewFocusFunctions::FocusOnItem(const Ref<ScrollRect>& scrollView, const Ref<Node>& item) {
  scrollView->SetNormalisedPosition(CalculateFocusedScrollPosition(scrollView, item));
}
void ScrollViewFocusFunctions::FocusAtPoint(const Ref<ScrollRect>& scrollView, Vec2 point) {
  scrollView->SetNormalisedPosition(CalculateFocusedScrollPosition(scrollView, point));
}

Vec2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const Ref<ScrollRect>& scrollView, const Ref<Node>& item) {
  const Ref<Node>& content = scrollView->Content();
  const Rect shape = item->Rect();
  const Vec3 middle = content->ToLocal(item->ToWorld({shape.x + shape.width / 2, shape.y + shape.height / 2}));
  // ToLocal counts from the content's pivot; size times pivot shifts that to its lower left
  // corner.
  const Vec2 size = content->Size(), pivot = content->Anchors().pivot;
  return CalculateFocusedScrollPosition(scrollView, {middle.x + size.x * pivot.x, middle.y + size.y * pivot.y});
}

Vec2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const Ref<ScrollRect>& scrollView, Vec2 point) {
  const Ref<Node>& content = scrollView->Content();
  const Vec3 scale = content->LocalScale();
  const Vec2 size = content->Size(), view = content->Parent()->Size();
  // Content 1000 long in a view of 200: 400 gives (400 - 100) / 800 = 0.375, and 50 is held at 0.
  // Content that fits keeps its position, which also avoids dividing by zero.
  const auto focus = [](float now, bool scrolls, float at, float whole, float visible) {
    return scrolls && whole > visible ? std::clamp((at - visible / 2) / (whole - visible), 0.0f, 1.0f) : now;
  };
  const Vec2 now = scrollView->NormalisedPosition();
  return {focus(now.x, scrollView->Horizontal(), point.x * scale.x, size.x * scale.x, view.x),
          focus(now.y, scrollView->Vertical(), point.y * scale.y, size.y * scale.y, view.y)};
}
