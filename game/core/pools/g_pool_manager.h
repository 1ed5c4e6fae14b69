#pragma once

#include "game/core/singletons.h"

// Keeps despawned objects and hands them out again, by the template that they are copied from.
// The pools live as long as the scene.
class GPoolManager : public SingletonComponent<GPoolManager> {
  COMPONENT(GPoolManager, Component)

 public:
  Ref<Node> Spawn(Ref<Node> original, Ref<Node> parent = nullptr);   // active, and without a parent at the root of the scene
  template <class T>
  Ref<T> Spawn(Ref<T> original, Ref<Node> parent = nullptr) {
    const Ref<Node> instance = Spawn(original ? original->GetNode() : nullptr, parent);
    return instance ? instance->Get<T>() : nullptr;
  }
  void Despawn(Ref<Node> instance);
  bool IsSpawned(Ref<Node> instance) const;
  Ref<Node> GetTemplate(Ref<Node> instance) const;   // what it was copied from
  void DespawnAll(Ref<Node> original);
  void DespawnEverything();
  void RemoveTemplate(Ref<Node> original);   // destroys all its instances, also those in use

 private:
  struct Pool {
    std::vector<Ref<Node>> parked;
    std::set<Ref<Node>> spawned;
  };
  void Park(Pool& pool, const Ref<Node>& instance);
  void ParkAll(Pool& pool);

  std::map<Ref<Node>, Pool> pools;
  std::map<Ref<Node>, Ref<Node>> templates;   // of all that are spawned
};
