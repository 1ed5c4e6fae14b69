#pragma once

#include "game/core/pools/g_pool_manager.h"

namespace MetaLayer::MissionPass {

using GPoolManager = ::GPoolManager;   // the pass's name for the game's pool

struct IObjectPool {
  virtual ~IObjectPool() = default;
  virtual Ref<Node> Spawn(Ref<Node> original) = 0;
  virtual void Despawn(Ref<Node> instance) = 0;
};

// The module takes its copies from whoever the game registers here.
class MissionPassObjectPool {
 public:
  static void Init(Ref<IObjectPool> host) { _objectPoolDelegate = host; }
  static Ref<Node> Take(Ref<Node> original) { return *_objectPoolDelegate ? (*_objectPoolDelegate)->Spawn(original) : nullptr; }
  static void Return(Ref<Node> instance) {
    if (*_objectPoolDelegate) (*_objectPoolDelegate)->Despawn(instance);
  }

 private:
  inline static Static<Ref<IObjectPool>> _objectPoolDelegate;
};

}   // namespace MetaLayer::MissionPass
