#pragma once

#include "engine/scene/component.h"

// The base of what stands among the things that a player is about to lose: stars, a streak, a race. Each refreshes itself whenever it is
// shown, and leaves the layout while there is nothing to lose.
template <class T>
class BaseLoseItem : public Component {
 public:
  virtual void UpdateUI() {}

 protected:
  virtual void Reset() {   // takes its own node's, when the template names no other
    if constexpr (std::is_same_v<T, Node>)
      targetItem = GetNode();
    else
      targetItem = this->template TryGet<T>();
  }
  void OnCreate() override {
    if (!targetItem) Reset();
  }
  void OnEnable() override { UpdateUI(); }

  Ref<T> targetItem;
};
