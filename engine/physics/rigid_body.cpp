/*
 * Keeps the settings of a body and passes them to its Bullet body whenever there is one. Mass,
 * drag, gravity and freeze go through Apply, which writes all settings again and wakes the body; a
 * change of kinematic has World rebuild the actor. Velocities are read from Bullet while its body
 * exists and from the fields otherwise. Forces have no such store: without a Bullet body they are
 * dropped, while a VelocityChange is kept.
 */
#include "engine/physics/rigid_body.h"

#include "engine/physics/world.h"

DESCRIBE(RigidBody, FIELDS(mass, drag, angularDrag, useGravity, isKinematic, freeze))

namespace {

// Null without an actor, and also when the actor has no rigid body, so callers need a single
// check.
btRigidBody* RigidOf(const detail::Actor* actor) { return actor ? actor->Rigid() : nullptr; }

}   // namespace

void RigidBody::OnEnable() { World::I().Enter(*this); }
void RigidBody::OnDisable() { World::I().Leave(*this); }

void RigidBody::Apply() {
  if (btRigidBody* const rigid = RigidOf(actor)) {
    actor->ApplyToBody();
    // Bullet doesn't move sleeping bodies; one that gets its gravity back would go on hanging in
    // the air.
    rigid->activate();
  }
}

void RigidBody::SetMass(float next) {
  // Written this way round to refuse NaN as well, which `next <= 0` would let through.
  if (!(next > 0)) throw std::invalid_argument(Path() + " needs a mass above 0");
  mass = next;
  Apply();
}

void RigidBody::SetDrag(float next) {
  drag = next;
  Apply();
}

void RigidBody::SetAngularDrag(float next) {
  angularDrag = next;
  Apply();
}

void RigidBody::SetUseGravity(bool on) {
  useGravity = on;
  Apply();
}

void RigidBody::SetKinematic(bool on) {
  if (std::exchange(isKinematic, on) == on) return;
  if (on) SetVelocity({}), SetAngularVelocity({});
  if (actor) World::I().Rebuild(*actor);
}

void RigidBody::SetFreeze(::Freeze next) {
  if (std::exchange(freeze, next) == next) return;
  // Looks idle, but the setters already see the new freeze and drop what it forbids: Rotation
  // clears the spin, All clears both.
  SetVelocity(Velocity());
  SetAngularVelocity(AngularVelocity());
  Apply();
  if (RigidOf(actor)) World::I().WakeAround(*actor);
}

Vec3 RigidBody::Velocity() const {
  const btRigidBody* const rigid = RigidOf(actor);
  return rigid ? FromBullet(rigid->getLinearVelocity()) : velocity;
}

void RigidBody::SetVelocity(Vec3 next) {
  velocity = freeze == ::Freeze::All ? Vec3() : next;
  if (btRigidBody* const rigid = RigidOf(actor)) {
    rigid->setLinearVelocity(ToBullet(velocity));
    // Stopping a sleeping body is no reason to wake it.
    if (velocity != Vec3()) rigid->activate();
  }
}

Vec3 RigidBody::AngularVelocity() const {
  const btRigidBody* const rigid = RigidOf(actor);
  return rigid ? FromBullet(rigid->getAngularVelocity()) : angularVelocity;
}

void RigidBody::SetAngularVelocity(Vec3 next) {
  const float spin = next.Length();
  // Keeps the axis and cuts the speed: (0, 10, 0) is multiplied by 0.7 and becomes (0, 7, 0).
  angularVelocity = freeze != ::Freeze::None ? Vec3() : spin > kFastestSpin ? next * (kFastestSpin / spin) : next;
  if (btRigidBody* const rigid = RigidOf(actor)) {
    rigid->setAngularVelocity(ToBullet(angularVelocity));
    if (angularVelocity != Vec3()) rigid->activate();
  }
}

void RigidBody::AddForce(Vec3 force, Push push) {
  if (isKinematic) return;
  if (push == Push::VelocityChange) return SetVelocity(Velocity() + force);
  if (actor && actor->stale) World::I().Look();   // a body that came on in this frame takes forces already
  if (btRigidBody* const rigid = RigidOf(actor)) {
    rigid->activate();
    // Bullet divides by the mass, so an acceleration is multiplied by it first: 3 at mass 2 goes
    // in as 6.
    rigid->applyCentralForce(ToBullet(push == Push::Acceleration ? force * mass : force));
  }
}

void RigidBody::AddTorque(Vec3 torque, Push push) {
  if (isKinematic || freeze != ::Freeze::None) return;
  if (push == Push::VelocityChange) return SetAngularVelocity(AngularVelocity() + torque);
  if (actor && actor->stale) World::I().Look();
  if (btRigidBody* const rigid = RigidOf(actor)) {
    rigid->activate();
    const btVector3 given = ToBullet(torque);
    // Bullet keeps the inverse inertia; inverted again, it turns an angular acceleration into the
    // torque for it. Kinematic bodies, whose inverse is zero, have already returned above.
    rigid->applyTorque(push == Push::Acceleration ? rigid->getInvInertiaTensorWorld().inverse() * given : given);
  }
}

bool RigidBody::IsSleeping() const {
  const btRigidBody* const rigid = RigidOf(actor);
  // A body that is off doesn't count as asleep.
  return rigid && !rigid->isActive();
}
