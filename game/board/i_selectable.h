#pragma once

#include "engine/base/base.h"

class Node;

// Objects of a level that the weekly challenge may select.
class ISelectable {
 public:
  virtual ~ISelectable() = default;
  virtual Ref<Node> GetGameObject() = 0;
  virtual void OnObjectSelected() = 0;
  virtual void AddSelectListener(Action<> action) = 0;
  virtual void RemoveSelectListener(Action<> action) = 0;
};
