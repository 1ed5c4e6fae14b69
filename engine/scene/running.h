#pragma once

#include "engine/scene/node.h"

// All running components of one kind. Each enters in its OnEnable and leaves in its OnDisable.
template <class T>
class Running {
 public:
  static void Enter(T* component) {
    const auto place = std::lower_bound(list->begin(), list->end(), component, [](const T* a, const T* b) { return a->Id() < b->Id(); });
    list->insert(place, component);
  }
  static void Leave(T* component) { std::erase(*list, component); }

  // In the order of their making, without what was destroyed in this frame. To use at once.
  static std::vector<T*> All() {
    std::vector<T*> all = list;
    std::erase_if(all, [](const T* c) { return !c->IsRunning() || c->GetNode()->IsDestroyed(); });
    return all;
  }

 private:
  inline static Static<std::vector<T*>> list{};
};
