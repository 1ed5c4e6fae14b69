/*
 * Carries a body's pose between its scene node and Bullet, and turns the settings of a RigidBody
 * into Bullet's own. ReadPlace takes position, turn and scale from the node, Measure scales the
 * shapes with them and finds the centre, and WritePlace brings a simulated pose back. Bullet's
 * origin lies at that centre, not at the node, so Measure needs a fresh ReadPlace before it, and
 * WritePlace needs the centre from Measure.
 */
#include "engine/physics/rigid_body.h"
#include "engine/physics/world.h"
#include "engine/time/time.h"

constexpr float kSmallestScale = 0.001f;

btCompoundShape* detail::Actor::Compound() const { return ownShape && !colliders.empty() ? static_cast<btCompoundShape*>(ownShape.get()) : nullptr; }

// One number for the whole body: a compound adds the counters of its colliders' nodes, so a part
// that moves alone changes the sum too.
uint32_t detail::Actor::Moves() const {
  uint32_t sum = node->Moves();
  if (Compound())
    for (const Collider* const collider : colliders) sum += collider->GetNode()->Moves();
  return sum;
}

void detail::Actor::ReadPlace() {
  position = node->Position();
  turn = node->Turn();
  scale = node->Scale();
  if (Compound())
    for (const Collider* const collider : colliders) collider->GetNode()->World();   // a look, so that the next move counts
  moves = Moves();
}

void detail::Actor::Measure() {
  const auto scaleShape = [](const Collider& collider) {
    const Vec3 s = collider.GetNode()->Scale();
    // Mirrored and flat nodes still need a positive thickness: a scale of (-2, 0, 1) becomes (2,
    // 0.001, 1).
    const auto part = [](float f) { return std::max(std::abs(f), kSmallestScale); };
    collider.shape->bullet->setLocalScaling({part(s.x), part(s.y), part(s.z)});
  };
  for (const Collider* const collider : colliders) scaleShape(*collider);
  centre = {};
  btCompoundShape* const compound = Compound();
  if (!compound) {
    if (!colliders.empty()) centre = colliders[0]->shape->centre * scale;
    return;
  }
  const Quat back = turn.Inverse();
  std::vector<Vec3> places;
  for (const Collider* const collider : colliders) {
    // Taken through the world and back into the body's axes, so the scales of all nodes between
    // are already in it.
    places.push_back(back * (collider->GetNode()->ToWorld(collider->shape->centre) - position));
    // The plain mean, whatever the sizes: parts at x = 0 and 3 give 1.5, and the children then sit
    // at -1.5 and 1.5.
    centre += places.back() / static_cast<float>(colliders.size());
  }
  for (size_t i = 0; i < places.size(); i++)
    compound->updateChildTransform(static_cast<int>(i), btTransform(ToBullet(back * colliders[i]->GetNode()->Turn()), ToBullet(places[i] - centre)),
                                   false);
  compound->recalculateLocalAabb();
}

void detail::Actor::ApplyToBody() {
  // Drag takes its part of the velocity in each step. Bullet's damping means something else, so it gets the number that does the same.
  const auto damping = [](float drag) { return 1 - std::pow(std::max(0.0f, 1 - drag * Time::kFixedStep), 1 / Time::kFixedStep); };
  btRigidBody& rigid = *Rigid();
  btVector3 inertia(0.1f, 0.1f, 0.1f);
  if (!colliders.empty()) rigid.getCollisionShape()->calculateLocalInertia(1, inertia);
  const float mass = body->isKinematic ? 0 : body->mass;
  // The inertia was worked out for mass 1 and grows in proportion. Mass 0 tells Bullet that no
  // force moves the body.
  rigid.setMassProps(mass, inertia * mass);
  // Has to follow setMassProps, which marks a body of mass 0 as static; this overwrites the mark.
  rigid.setCollisionFlags(body->isKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
  rigid.setLinearFactor(body->freeze == Freeze::All ? btVector3(0, 0, 0) : btVector3(1, 1, 1));
  rigid.setAngularFactor(body->freeze == Freeze::None ? 1.0f : 0.0f);
  rigid.updateInertiaTensor();
  rigid.setDamping(damping(body->drag), damping(body->angularDrag));
  rigid.setGravity(body->useGravity ? ToBullet(World::I().Gravity()) : btVector3(0, 0, 0));
}

void detail::Actor::WritePlace() {
  const btTransform& pose = object->getWorldTransform();
  turn = FromBullet(pose.getRotation());
  // Undoes the shift to the centre, which turns with the body.
  position = FromBullet(pose.getOrigin()) - turn * centre;
  node->SetPose(position, turn);
  node->World();
  if (Compound())
    for (const Collider* const collider : colliders) collider->GetNode()->World();
  // Counted after the nodes were written, so the stored sum already holds this move.
  moves = Moves();
}
