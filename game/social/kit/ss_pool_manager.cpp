/*
 * Lends out copies of template nodes and takes them back, in one queue for each name. Spawn gives
 * a copy its template's name and DeSpawn picks the queue by it, so templates need distinct names
 * and a borrowed node must keep its own.
 */
#include "game/social/kit/ss_pool_manager.h"

#include "engine/time/time.h"

DESCRIBE(SSPoolManager)

namespace {
constexpr int framesBetweenCleanup = 600;
constexpr double objectTimeout = 120;
}   // namespace

Ref<Node> SSPoolManager::Spawn(const Ref<Node>& original, const Ref<Node>& parent) {
  const std::string name = original->Name();
  auto& pool = pools[name];
  Ref<Node> object;
  while (!object && !pool.empty()) {   // somebody may have destroyed it meanwhile
    object = pool.front().object;
    pool.pop_front();
  }
  if (!object) object = Clone(original);
  object->SetName(name);
  object->SetParent(parent, Node::Keep::LocalPlace);
  object->SetActive(true);
  return object;
}

void SSPoolManager::DeSpawn(const Ref<Node>& obj) {
  if (!obj) return Log::Error("Object is null. Cannot de-spawn a null object.");
  obj->SetActive(false);
  obj->SetParent(GetNode(), Node::Keep::LocalPlace);
  pools[obj->Name()].push_back({obj, Time::Game()});
}

// Age is counted in game time but looked at only every 600 updates: an object free for 121 seconds
// goes with the next pass, not at once.
void SSPoolManager::OnUpdate() {
  if (++frameCounter < framesBetweenCleanup) return;
  frameCounter = 0;
  CleanUp();
}

void SSPoolManager::CleanUp() {
  for (auto& [name, pool] : pools)
    std::erase_if(pool, [](const Free& free) {
      if (Time::Game() - free.since <= objectTimeout) return false;
      Destroy(free.object);
      return true;
    });
}
