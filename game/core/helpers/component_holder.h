#pragma once

#include "engine/scene/component.h"

// Remembers the components of its object and finds them by their exact type. Those added later are never found.
class ComponentHolder : public Component {
  COMPONENT(ComponentHolder, Component)

 public:
  template <class T>
  Ref<T> GetCachedComponent() {   // none when there is none, also when only a derived one is there
    Reset();
    for (const Ref<Component>& component : components)
      if (component && &component->Type() == &T::Description()) return component.template As<T>();
    return nullptr;
  }
  void Reset();   // collects them, once

 protected:
  void OnDestroy() override;

 private:
  std::vector<Ref<Component>> components;
  bool didCallReset = false;
};
