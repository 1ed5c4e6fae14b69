#pragma once

#include "engine/physics/collider.h"

// The world of bodies. It steps every 0.02 s of game time, after OnFixedUpdate; co_await PhysicsStep() waits for it.
namespace Physics {

// A new world for all bodies that are there. Call it before a level is poured: then the same seed ends in the same heap.
void Renew();

Vec3 Gravity();   // (0, -9.81, 0) at first
void SetGravity(Vec3 gravity);

using Layers = uint32_t;   // a bit for each layer
inline constexpr Layers kAllLayers = ~0u;
Layers LayerMask(std::string_view layer);
void SetLayersCollide(int a, int b, bool collide);   // also for what touches already
bool LayersCollide(int a, int b);

struct RayHit {
  Ref<Collider> collider;
  Vec3 point, normal;
  float distance = 0;
};

std::optional<RayHit> Raycast(Vec3 from, Vec3 direction, float length, Layers layers = kAllLayers);    // the nearest
std::vector<RayHit> RaycastAll(Vec3 from, Vec3 direction, float length, Layers layers = kAllLayers);   // near to far
std::vector<Ref<Collider>> OverlapSphere(Vec3 centre, float radius, Layers layers = kAllLayers);

bool IsSleeping();   // nothing moves

}   // namespace Physics
