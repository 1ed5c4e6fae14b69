#include "engine/physics/joint.h"

#include "engine/physics/world.h"

DESCRIBE(Joint, FIELDS(connected, anchor) NEEDS(RigidBody))

void Joint::OnEnable() { World::I().Enter(*this); }
void Joint::OnDisable() { World::I().Leave(*this); }

void Joint::Connect(Ref<RigidBody> other, Vec3 at) {
  connected = other;
  anchor = at;
  if (!IsRunning()) return;
  World::I().Leave(*this);
  World::I().Enter(*this);
}
