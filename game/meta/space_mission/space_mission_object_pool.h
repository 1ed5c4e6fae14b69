#pragma once

#include "game/core/pools/object_pool.h"
#include "game/core/singletons.h"

// A view that is used again.
class PoolObject : public Component {
  COMPONENT(PoolObject, Component)

 public:
  virtual void OnActivate() {}
  virtual void OnDeactivate() {}
};

// Views by a name that several panels share; the first template of a name stays.
class SpaceMissionObjectPool : public Singleton<SpaceMissionObjectPool> {
 public:
  void RegisterObject(Ref<PoolObject> original, const std::string& tag);
  Ref<PoolObject> GetObject(const std::string& tag);   // none for an unknown name
  void ReturnObject(const std::string& tag, Ref<PoolObject> item);

 private:
  std::map<std::string, Ref<PoolObject>> originals;
  std::map<std::string, std::unique_ptr<ObjectPool<Ref<PoolObject>>>> pools;
};
