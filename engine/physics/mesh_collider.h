#pragma once

#include "engine/physics/collider.h"

// The convex hull of its node's model, or of points that are given to it.
class MeshCollider : public Collider {
  COMPONENT(MeshCollider, Collider)

 public:
  void SetPoints(std::vector<Vec3> next);

 private:
  std::shared_ptr<detail::ColliderShape> MakeShape() const override;
  std::vector<Vec3> points;
};
