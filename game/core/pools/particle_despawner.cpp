#include "game/core/pools/particle_despawner.h"

#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/object_pool_manager.h"

DESCRIBE(ParticleDespawner, FIELDS(objectPoolType))

void ParticleDespawner::OnParticlesStopped() {
  GetNode()->SetLayerOfAll(LayerOf("Default"));   // its user may have moved it to another
  if (objectPoolType == ObjectPoolType::GPoolManager) {
    if (GPoolManager::I()->IsSpawned(GetNode())) GPoolManager::I()->Despawn(GetNode());   // the same effect may stand in a screen
  } else if (objectPoolType == ObjectPoolType::ObjectPoolManager) {
    ObjectPoolManager::I()->Despawn(Get<Particles>());
  }
}
