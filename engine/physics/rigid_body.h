#pragma once

#include "engine/scene/component.h"

namespace detail {
struct Actor;
}

ENUM(Freeze, None, Rotation, All)

enum class Push {
  Force,            // for one step, divided by the mass
  Acceleration,     // the same for every mass
  VelocityChange,   // at once, whatever the mass
};

// Lets physics move its node. Whoever moves, turns or scales the node by code or tween places the body there at once, and it
// keeps its velocity. What is set while the object is off counts when it comes on.
class RigidBody : public Component {
  COMPONENT(RigidBody, Component)

 public:
  float Mass() const { return mass; }
  void SetMass(float next);
  float Drag() const { return drag; }   // part of the velocity that is lost in a second
  void SetDrag(float next);
  float AngularDrag() const { return angularDrag; }
  void SetAngularDrag(float next);
  bool UsesGravity() const { return useGravity; }
  void SetUseGravity(bool on);
  bool IsKinematic() const { return isKinematic; }   // only code moves it; others bounce off
  void SetKinematic(bool on);
  ::Freeze Frozen() const { return freeze; }   // a frozen body still collides
  void SetFreeze(::Freeze next);

  Vec3 Velocity() const;
  void SetVelocity(Vec3 next);
  Vec3 AngularVelocity() const;   // radians a second, about each axis; at most kFastestSpin
  void SetAngularVelocity(Vec3 next);
  void AddForce(Vec3 force, Push push = Push::Force);   // several before a step add up
  void AddTorque(Vec3 torque, Push push = Push::Force);

  bool IsSleeping() const;   // it lies still until something touches it

  static constexpr float kFastestSpin = 7;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Apply();

  friend struct detail::Actor;
  friend class World;
  float mass = 1, drag = 0, angularDrag = 0.05f;
  bool useGravity = true, isKinematic = false;
  ::Freeze freeze = ::Freeze::None;
  mutable Vec3 velocity, angularVelocity;   // while it is off
  detail::Actor* actor = nullptr;
};
