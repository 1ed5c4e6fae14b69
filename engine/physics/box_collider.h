#pragma once

#include "engine/physics/collider.h"

// Without a size it encloses the model of its node.
class BoxCollider : public Collider {
  COMPONENT(BoxCollider, Collider)

 public:
  void Set(Vec3 nextCentre, Vec3 nextSize);

 private:
  std::shared_ptr<detail::ColliderShape> MakeShape() const override;
  Vec3 centre, size;
};
