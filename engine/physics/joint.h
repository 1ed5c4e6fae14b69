#pragma once

#include "engine/physics/rigid_body.h"

// Ties its node's body to another one at a point, about which both turn freely. The two don't collide.
// The point is the one where both lie when the joint first comes on.
class Joint : public Component {
  COMPONENT(Joint, Component)

 public:
  void Connect(Ref<RigidBody> other, Vec3 at);   // `at` in this node's own space

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class World;
  Ref<RigidBody> connected;
  Vec3 anchor;
  std::optional<Vec3> otherAnchor;   // the same point in the other's space
};
