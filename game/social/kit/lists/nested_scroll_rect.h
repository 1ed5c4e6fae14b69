#pragma once

#include "engine/ui/controls/scroll_rect.h"

// A list inside something that is dragged, too: a drag across the list's own direction goes to the one around it.
class NestedScrollRect : public ScrollRect {
  COMPONENT(NestedScrollRect, ScrollRect)

 public:
  virtual bool IsNestedScroll() const { return isNestedScroll; }
  void SetNestedScroll(bool on) { isNestedScroll = on; }

  void OnPotentialDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  template <class Handler>
  Ref<Handler> Around() const {
    const Ref<Node> parent = GetNode()->Parent();
    return parent ? parent->TryGetAbove<Handler>() : nullptr;
  }

  bool isNestedScroll = true;
  bool _routeToParent = false;   // the drag that is under way
};
