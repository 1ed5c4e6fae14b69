#pragma once

#include "engine/base/base.h"

// A row of a recycling list: a component of the row's template that draws the data it is given. The same row shows one entry after
// the other.
struct IInfiniteScrollItem {
  virtual ~IInfiniteScrollItem() = default;
  virtual void Hide() = 0;   // it left the screen
  virtual void UpdateItemData(const Value& data) = 0;
  // A motion of its own towards a new place, before it slides there.
  virtual void MoveAnimation(Vec2 /*anchoredPosition*/, const Action<>& callback) { callback(); }
  virtual void OnRemove() { Hide(); }   // its entry is gone from the list
};
