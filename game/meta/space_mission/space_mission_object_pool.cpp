/*
 * Keeps a pool of reusable views for each name. A name must be registered with its template first;
 * then GetObject hands out an activated view, and ReturnObject deactivates it for the next use.
 */
#include "game/meta/space_mission/space_mission_object_pool.h"

DESCRIBE(PoolObject)

void SpaceMissionObjectPool::RegisterObject(Ref<PoolObject> original, const std::string& tag) {
  // A template that went with its scene tests as false, so its name can be registered again and
  // gets a new pool.
  if (pools.contains(tag) && originals[tag]) return Log::Warning("Tag existed. Please try another tag");
  originals[tag] = original;
  // New clones are put beside the template, under the same parent.
  pools[tag] = std::make_unique<ObjectPool<Ref<PoolObject>>>(
      ObjectPool<Ref<PoolObject>>::Hooks{.create = [original] { return Clone(original, original->GetNode()->Parent()); },
                                         .onGet = [](Ref<PoolObject>& item) { item->OnActivate(); },
                                         .onRelease = [](Ref<PoolObject>& item) { item->OnDeactivate(); },
                                         .onDestroy =
                                             [](Ref<PoolObject>& item) {
                                               if (item) Destroy(item->GetNode());   // else it went with its scene
                                             }},
      10, 20);
}

Ref<PoolObject> SpaceMissionObjectPool::GetObject(const std::string& tag) {
  if (const auto pool = pools.find(tag); pool != pools.end()) return pool->second->Get();
  Log::Warning("Pool with tag " + tag + " doesn't exist.");
  return nullptr;
}

void SpaceMissionObjectPool::ReturnObject(const std::string& tag, Ref<PoolObject> item) {
  if (const auto pool = pools.find(tag); pool != pools.end()) return pool->second->Release(item);
  Log::Warning("Pool with tag " + tag + " doesn't exist.");
  // No pool takes it, so it is destroyed rather than left in the scene.
  Destroy(item->GetNode());
}
