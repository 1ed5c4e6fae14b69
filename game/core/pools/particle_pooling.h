#pragma once

#include "engine/render/particles.h"
#include "game/core/pools/polling_pool.h"

// Effects, free again when nothing of them is left.
class ParticlePooling : public PollingPool<Particles> {
 public:
  using PollingPool::PollingPool;

 private:
  bool IsActive(Particles& particles) const override {
    Log::Info("ParticlePooling - IsActive: " + ToText(particles.Count()));
    return particles.IsAlive();
  }
};
