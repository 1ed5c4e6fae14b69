#pragma once

#include <span>

#include "engine/scene/component.h"

namespace detail {
struct Actor;
struct ColliderShape;
}   // namespace detail

// The shape of an object for bodies, rays and overlaps. It belongs to the nearest RigidBody at or above its node; without one it
// stands still like a wall. Switch it off with SetEnabled. Rays and overlaps also find triggers, which nothing bounces off.
class Collider : public Component {
  COMPONENT(Collider, Component)

 public:
  bool IsTrigger() const { return isTrigger; }
  void SetTrigger(bool trigger);
  float Friction() const { return friction; }   // that of two things that touch is multiplied; the first collider of a body counts
  void SetFriction(float next);
  Bounds WorldBounds() const;   // exact, along the world's axes, where the node is now
  void Fit();                   // after the shape it was made from has changed

 protected:
  void OnEnable() override;
  void OnDisable() override;
  virtual std::shared_ptr<detail::ColliderShape> MakeShape() const = 0;
  std::vector<Vec3> HullOfModel() const;   // of the node, else of the first model below it; throws when there is none

 private:
  friend struct detail::Actor;
  friend class World;
  bool isTrigger = false;
  float friction = 0.77f;
  std::shared_ptr<detail::ColliderShape> shape;
  detail::Actor* actor = nullptr;
};
