#pragma once

#include "engine/render/particles.h"

ENUM(ObjectPoolType, GPoolManager, ObjectPoolManager)

// Beside the particles of a pooled effect: gives it back when nothing of it is left.
class ParticleDespawner : public Component, public ParticlesHandler {
  COMPONENT(ParticleDespawner, Component)

 public:
  void OnParticlesStopped() override;

 private:
  ObjectPoolType objectPoolType = ObjectPoolType::GPoolManager;   // where it came from
};
