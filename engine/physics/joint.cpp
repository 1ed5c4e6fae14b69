/*
 * Enters a joint into World once it has a body to hold, with the meeting point known in both
 * nodes' spaces.
 */
#include "engine/physics/joint.h"

#include "engine/physics/world.h"

DESCRIBE(Joint, FIELDS(connected, anchor) NEEDS(RigidBody))

void Joint::OnEnable() {
  if (!connected) return;   // Connect follows
  if (!otherAnchor) otherAnchor = connected->GetNode()->ToLocal(GetNode()->ToWorld(anchor));
  World::I().Enter(*this);
}
void Joint::OnDisable() { World::I().Leave(*this); }

void Joint::Connect(Ref<RigidBody> other, Vec3 at) {
  connected = other;
  anchor = at;
  // Forgotten so that OnEnable measures it anew; a mere switch off and on keeps the old point.
  otherAnchor.reset();
  if (!IsRunning()) return;
  OnDisable();
  OnEnable();
}
