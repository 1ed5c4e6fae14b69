/*
 * A ball with a centre and radius set by hand; it isn't fitted to a model.
 */
#pragma once

#include "engine/physics/collider.h"

class SphereCollider : public Collider {
  COMPONENT(SphereCollider, Collider)

 public:
  void Set(Vec3 nextCentre, float nextRadius);

 private:
  std::shared_ptr<detail::ColliderShape> MakeShape() const override;
  Vec3 centre;
  float radius = 0.5f;
};
