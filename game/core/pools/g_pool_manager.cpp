/*
 * Reuses nodes through one pool per template. An instance in use stands both in its pool's spawned
 * set and in the templates map, which leads from the instance back to its template. Despawning
 * removes it from both, switches it off and parks it under the manager's node until a later Spawn
 * takes it out again.
 */
#include "game/core/pools/g_pool_manager.h"

DESCRIBE(GPoolManager)

Ref<Node> GPoolManager::Spawn(Ref<Node> original, Ref<Node> parent) {
  if (!original) {
    Log::Error("Error Unable Spawn null Object");
    return nullptr;
  }
  // The first spawn of a template creates its pool here.
  Pool& pool = pools[original];
  Ref<Node> instance;
  while (!instance && !pool.parked.empty()) {   // somebody may have destroyed it while it was parked
    instance = pool.parked.back();
    pool.parked.pop_back();
  }
  if (!instance) instance = Clone(original);
  pool.spawned.insert(instance);
  templates[instance] = original;
  // With a parent the instance keeps its local place under it; without one it keeps its place in
  // the world.
  instance->SetParent(parent, parent ? Node::Keep::LocalPlace : Node::Keep::WorldPlace);
  instance->SetActive(true);
  return instance;
}

// Callers must take the instance out of pool.spawned themselves; this only handles the templates
// entry and the parked list.
void GPoolManager::Park(Pool& pool, const Ref<Node>& instance) {
  // Comes before the null test, so that an instance destroyed while in use loses its entry too.
  templates.erase(instance);
  if (!instance) return;
  instance->SetActive(false);
  instance->SetParent(GetNode());
  pool.parked.push_back(instance);
}

void GPoolManager::ParkAll(Pool& pool) {
  // The exchange empties the set first, so the loop walks a separate copy and no parked instance
  // remains listed as spawned.
  for (const Ref<Node>& instance : std::exchange(pool.spawned, {})) Park(pool, instance);
}

void GPoolManager::Despawn(Ref<Node> instance) {
  if (!instance) return Log::Error("Error Unable Despawn null Object");
  const auto found = templates.find(instance);
  // Parked instances have no entry, so despawning one twice ends here and cannot park it a second
  // time.
  if (found == templates.end()) {
    Log::Info("Unknow object : " + instance->Name());
    return Log::Error("Unknown Despawn Object");
  }
  Pool& pool = pools[found->second];
  pool.spawned.erase(instance);
  Park(pool, instance);
}

bool GPoolManager::IsSpawned(Ref<Node> instance) const {
  if (!instance) Log::Error("Error Unable Despawn null Object");
  return instance && templates.contains(instance);
}

Ref<Node> GPoolManager::GetTemplate(Ref<Node> instance) const {
  const auto found = templates.find(instance);
  if (instance && found != templates.end()) return found->second;
  Log::Error(instance ? "Unknown Despawn Object" : "Error Unable Despawn null Object");
  return nullptr;
}

void GPoolManager::DespawnAll(Ref<Node> original) {
  const auto found = pools.find(original);
  if (!original || found == pools.end()) return Log::Error(original ? "Unknown Despawn Object" : "Error Unable Despawn null Object");
  ParkAll(found->second);
}

void GPoolManager::DespawnEverything() {
  for (auto& [original, pool] : pools) ParkAll(pool);
}

void GPoolManager::RemoveTemplate(Ref<Node> original) {
  if (!original) return Log::Error("Error Unable Despawn null Object");
  const auto found = pools.find(original);
  if (found == pools.end()) return;
  // Parking those in use first lets the one loop below destroy them together with the idle ones.
  ParkAll(found->second);
  for (const Ref<Node>& instance : found->second.parked) Destroy(instance);
  pools.erase(found);
}
