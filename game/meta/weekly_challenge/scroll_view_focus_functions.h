#pragma once

#include "engine/ui/controls/scroll_rect.h"

// Where a list has to stand so that an item lies in the middle of its view, as far as the list's ends allow.
class ScrollViewFocusFunctions {
 public:
  static void FocusOnItem(const Ref<ScrollRect>& scrollView, const Ref<Node>& item);
  static void FocusAtPoint(const Ref<ScrollRect>& scrollView, Vec2 point);
  static Vec2 CalculateFocusedScrollPosition(const Ref<ScrollRect>& scrollView, const Ref<Node>& item);
  static Vec2 CalculateFocusedScrollPosition(const Ref<ScrollRect>& scrollView, Vec2 point);   // from the content's lower left corner
};
