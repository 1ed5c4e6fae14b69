/*
 * Keeps one ObjectPool of components per template and adapts it to scene objects through hooks.
 * Take clones or reuses an instance, switches it on and moves it to the scene root. Despawn finds
 * the owning pool by instance id, then puts the instance back under the manager's node.
 */
#include "game/core/pools/object_pool_manager.h"

DESCRIBE(ObjectPoolManager)

Ref<Component> ObjectPoolManager::Take(Ref<Component> original) {
  if (!original) {
    Log::Error("Error Unable Spawn null Object");
    return nullptr;
  }
  auto& pool = dictionary[original];
  // The pool is made at the first request for its template, which the create hook captures for
  // later clones.
  if (!pool)
    pool = std::make_unique<ObjectPool<Ref<Component>>>(
        ObjectPool<Ref<Component>>::Hooks{.create = [original] { return Clone(original); },
                                          .onGet =
                                              [](Ref<Component>& instance) {
                                                // A parked instance may have been destroyed
                                                // meanwhile, and the pool calls this hook before
                                                // Take can test for that.
                                                if (instance) instance->SetActive(true);
                                              },
                                          .onRelease = [](Ref<Component>& instance) { instance->SetActive(false); },
                                          .onDestroy =
                                              [](Ref<Component>& instance) {
                                                if (instance) Destroy(instance->GetNode());
                                              },
                                          .getInstanceId = [](const Ref<Component>& instance) { return instance.Id(); }});
  // Each Get that yields a destroyed instance also removes it from the pool; once the list is
  // empty, the next Get makes a new clone.
  Ref<Component> instance = pool->Get();
  while (!instance) instance = pool->Get();   // somebody destroyed it while it was parked
  instance->GetNode()->SetParent(nullptr);
  return instance;
}

void ObjectPoolManager::Despawn(Ref<Component> instance) {
  if (!instance) return Log::Error("Error Unable Despawn null Object");
  for (const auto& [original, pool] : dictionary) {
    // Ids stay known while an instance is parked; the pool itself ignores a second release.
    if (!pool->IsExist(instance.Id())) continue;
    pool->Release(instance);
    instance->GetNode()->SetParent(GetNode());
  }
}
