#pragma once

#include "game/core/pools/object_pool.h"
#include "game/core/singletons.h"

// Pools of components by the template that they are copied from: particle effects, reward cards, small tags.
// The pools live as long as the scene.
class ObjectPoolManager : public SingletonComponent<ObjectPoolManager> {
  COMPONENT(ObjectPoolManager, Component)

 public:
  template <class T>
  Ref<T> Spawn(Ref<T> original) {   // active, and at the root of the scene
    return Take(original).template As<T>();
  }
  void Despawn(Ref<Component> instance);   // one that no pool made stays as it is

 private:
  Ref<Component> Take(Ref<Component> original);

  std::map<Ref<Component>, std::unique_ptr<ObjectPool<Ref<Component>>>> dictionary;
};
