/*
 * Mirrors the scene's bodies, colliders and joints as Bullet objects and carries places and
 * touches between the two. A change of bodies or colliders takes the old object out and leaves its
 * actor stale; Look later builds it anew, places what code has moved and connects the joints. Step
 * runs Look, lets Bullet take one fixed step, writes moving bodies back to their nodes and then
 * tells the handlers. Components and Bullet's user pointers hold an actor's address, so it stays
 * put while the list around it grows or is sorted.
 */
#include "engine/physics/world.h"

#include "engine/physics/contact_handler.h"
#include "engine/physics/joint.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"

namespace {

constexpr float kRestingSeconds = 0.5f;   // so long a body lies still before it sleeps

Static<std::shared_ptr<World>> current;

struct Touch {
  Ref<Collider> a, b;
};
std::vector<Touch> touches;   // of the step that runs

// Bullet calls this inside the step, when a manifold gets its first point, so point 0 exists. The
// pair is only noted, as handlers could change the world under the running step. In a compound the
// point's index is the child that was hit; ColliderAt ignores it for a single shape.
void NoteTouch(btPersistentManifold* const& manifold) {
  const btManifoldPoint& point = manifold->getContactPoint(0);
  const auto* const a = static_cast<detail::Actor*>(manifold->getBody0()->getUserPointer());
  const auto* const b = static_cast<detail::Actor*>(manifold->getBody1()->getUserPointer());
  touches.push_back({a->ColliderAt(point.m_index0), b->ColliderAt(point.m_index1)});
}

template <class Handler>
void Tell(const Ref<Collider>& own, const Ref<Collider>& other, void (Handler::*hook)(Ref<Collider>)) {
  const auto tellNode = [&](const Ref<Node>& node) {
    for (const Ref<Handler>& handler : node->All<Handler>())
      if (handler && own && other) Guard(dynamic_cast<const Object*>(handler.Get()), "a contact", [&] { ((*handler).*hook)(other); });
  };
  const Ref<Node> node = own->GetNode();
  const Ref<RigidBody> body = node->TryGetAbove<RigidBody>();
  tellNode(node);
  if (body && body->GetNode() != node) tellNode(body->GetNode());
}

void TellTouches() {
  for (const Touch& touch : std::exchange(touches, {})) {
    if (!touch.a || !touch.b || !touch.a->IsRunning() || !touch.b->IsRunning()) continue;
    const Ref<RigidBody> bodyA = touch.a->GetNode()->TryGetAbove<RigidBody>(), bodyB = touch.b->GetNode()->TryGetAbove<RigidBody>();
    if (bodyA == bodyB) continue;   // a body's own trigger, or two walls
    const bool trigger = touch.a->IsTrigger() || touch.b->IsTrigger();
    for (const auto& [own, other] : {std::pair(touch.a, touch.b), std::pair(touch.b, touch.a)}) {
      // A handler of the first round may have destroyed either collider.
      if (!own || !other) break;
      if (trigger)
        Tell(own, other, &TriggerHandler::OnTriggerEnter);
      else
        Tell(own, other, &ContactHandler::OnContactEnter);
    }
  }
}

struct Waker : btBroadphaseAabbCallback {
  bool process(const btBroadphaseProxy* proxy) override {
    auto* const object = static_cast<btCollisionObject*>(proxy->m_clientObject);
    if (!object->isStaticOrKinematicObject()) object->activate();
    return true;
  }
};

[[maybe_unused]] const bool added = (Frame::Add(Frame::Stage::PhysicsStep, [] { World::I().Step(); }), true);

}   // namespace

World& World::I() {
  if (!*current) *current = std::make_shared<World>();
  return **current;
}

World::World() {
  layerMasks.fill(~0u);
  Renew();
}

World::~World() { space = nullptr; }   // while its bodies are still there

void World::Renew() {
  // Takes the objects out while their old Bullet world still exists, and keeps their velocities
  // for the rebuild. In the constructor there are no actors yet, so the missing space is not
  // touched.
  for (const auto& actor : actors) TakeOut(*actor);
  space = std::make_unique<Space>();
  space->world.setForceUpdateAllAabbs(false);
  gDeactivationTime = kRestingSeconds;
  // Look builds in this order, and Bullet's results depend on the order in which bodies are added.
  // Sorting by id makes them independent of who entered when.
  std::sort(actors.begin(), actors.end(), [](const auto& a, const auto& b) { return a->node->Id() < b->node->Id(); });
}

// ---------------------------------------------------------------- who takes part

void World::Enter(RigidBody& body) {
  auto actor = std::make_unique<Actor>();
  actor->node = &*body.GetNode();
  actor->body = &body;
  body.actor = actor.get();
  actors.push_back(std::move(actor));
  // Colliders that came before the body have actors of their own or belong to a body farther up.
  // Entering again lets each solid one find its nearest body; a trigger gets an actor of its own
  // again.
  for (const Ref<Collider>& collider : body.GetNode()->AllBelow<Collider>())
    if (collider->actor) Leave(*collider), Enter(*collider);
}

void World::Leave(RigidBody& body) {
  if (!body.actor) return;
  // A copy, as Drop destroys the actor and its list. The body and its colliders forget the actor
  // before the colliders enter again, or they would settle on one that has gone.
  const std::vector<Collider*> colliders = body.actor->colliders;
  for (Collider* const collider : colliders) collider->actor = nullptr;
  Drop(std::exchange(body.actor, nullptr));
  for (Collider* const collider : colliders)
    if (collider->IsActive()) Enter(*collider);
}

void World::Enter(Collider& collider) {
  // Climbs to the nearest node whose body has entered. A trigger skips the climb and gets its own
  // actor, since IsSolid judges a whole actor by its first collider.
  for (Node* node = &*collider.GetNode(); node && !collider.isTrigger; node = node->Parent().TryGet())
    if (const Ref<RigidBody> body = node->TryGet<RigidBody>(); body && body->actor) {
      collider.actor = body->actor;
      break;
    }
  if (!collider.actor) {
    actors.push_back(std::make_unique<Actor>());
    collider.actor = actors.back().get();
    collider.actor->node = &*collider.GetNode();
  }
  TakeOut(*collider.actor);   // its old object knows nothing of this one
  collider.actor->colliders.push_back(&collider);
}

void World::Leave(Collider& collider) {
  Actor* const actor = std::exchange(collider.actor, nullptr);
  if (!actor) return;
  if (!actor->body) return Drop(actor);
  // Comes before the erase: with its last collider gone the actor would no longer count as solid,
  // and its neighbours would not be woken.
  TakeOut(*actor);
  std::erase(actor->colliders, &collider);
}

void World::Enter(Joint& joint) { links.push_back({&joint, nullptr}); }

void World::Leave(Joint& joint) {
  const auto link = std::find_if(links.begin(), links.end(), [&](const Link& l) { return l.joint == &joint; });
  if (link == links.end()) return;
  if (link->constraint) Bullet().removeConstraint(link->constraint.get());
  links.erase(link);
}

void World::Drop(Actor* actor) {
  TakeOut(*actor);
  std::erase_if(actors, [&](const auto& a) { return a.get() == actor; });
}

// Neighbours are woken first, because that needs the object's box in the broadphase. Velocities go
// to the RigidBody, from where Build takes them back. Constraints go before the rigid body they
// point to, and Connect makes them anew. An actor without an object is just marked stale.
void World::TakeOut(Actor& actor) {
  actor.stale = true;
  if (!actor.object) return;
  if (actor.IsSolid()) WakeAround(actor);
  if (btRigidBody* const rigid = actor.Rigid()) {
    actor.body->velocity = FromBullet(rigid->getLinearVelocity());
    actor.body->angularVelocity = FromBullet(rigid->getAngularVelocity());
    for (Link& link : links)
      if (link.constraint && (&link.constraint->getRigidBodyA() == rigid || &link.constraint->getRigidBodyB() == rigid)) {
        Bullet().removeConstraint(link.constraint.get());
        link.constraint = nullptr;
      }
    Bullet().removeRigidBody(rigid);
  } else {
    Bullet().removeCollisionObject(actor.object.get());
  }
  actor.object = nullptr;
  actor.ownShape = nullptr;
}

void World::Build(Actor& actor) {
  actor.stale = false;
  for (Collider* const collider : actor.colliders)
    if (!collider->shape) {
      Guard(collider, "making its shape", [&] { collider->shape = collider->MakeShape(); });
      if (!collider->shape) collider->shape = detail::ColliderShape::Box({}, {});
    }
  btCollisionShape* shape = nullptr;
  // One collider on the actor's own node can lend its shape directly. One on a child node needs a
  // compound even when alone, as its place differs from the actor's. Children keep the order of
  // `colliders`, which ColliderAt counts on.
  if (actor.colliders.size() == 1 && actor.colliders[0]->GetNode() == Ref<Node>(actor.node)) {
    shape = actor.colliders[0]->shape->bullet.get();
  } else if (actor.colliders.empty()) {
    actor.ownShape = std::make_unique<btEmptyShape>();
  } else {
    auto compound = std::make_unique<btCompoundShape>(true, static_cast<int>(actor.colliders.size()));
    for (Collider* const collider : actor.colliders) compound->addChildShape(btTransform::getIdentity(), collider->shape->bullet.get());
    actor.ownShape = std::move(compound);
  }
  if (!shape) shape = actor.ownShape.get();

  actor.ReadPlace();
  actor.Measure();
  actor.layer = actor.node->Layer();
  // Bullet pairs two objects when each one's group is in the other's mask. Layer 3 has group 8,
  // and its mask holds a bit for each layer it meets.
  const int group = static_cast<int>(1u << actor.layer), mask = static_cast<int>(layerMasks[static_cast<size_t>(actor.layer)]);
  if (actor.body) {
    btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, shape);
    info.m_startWorldTransform = actor.Pose();
    auto rigid = std::make_unique<btRigidBody>(info);
    // Keeps addRigidBody from overwriting the body's own gravity with the Bullet world's.
    rigid->setFlags(BT_DISABLE_WORLD_GRAVITY);
    btRigidBody* const added = rigid.get();
    actor.object = std::move(rigid);
    actor.ApplyToBody();
    added->setLinearVelocity(ToBullet(actor.body->velocity));
    added->setAngularVelocity(ToBullet(actor.body->angularVelocity));
    added->setUserPointer(&actor);
    Bullet().addRigidBody(added, group, mask);
  } else {
    actor.object = std::make_unique<btCollisionObject>();
    actor.object->setCollisionShape(shape);
    actor.object->setWorldTransform(actor.Pose());
    if (!actor.IsSolid()) actor.object->setCollisionFlags(actor.object->getCollisionFlags() | btCollisionObject::CF_NO_CONTACT_RESPONSE);
    actor.object->setUserPointer(&actor);
    Bullet().addCollisionObject(actor.object.get(), group, mask);
  }
  actor.object->setFriction(actor.colliders.empty() ? 0 : actor.colliders[0]->Friction());
  if (actor.IsSolid()) WakeAround(actor);
}

void World::Connect(Link& link) {
  const Ref<RigidBody> own = link.joint->TryGet<RigidBody>(), other = link.joint->connected;
  if (!own || !other || !own->actor || !other->actor) return;
  // Bullet measures pivots from the centre of mass. An anchor of (0, 1, 0) with scale 2 and a
  // centre of (0, 0.5, 0) becomes (0, 1.5, 0).
  const auto pivot = [](const Actor& actor, Vec3 at) { return ToBullet(at * actor.scale - actor.centre); };
  link.constraint = std::make_unique<btPoint2PointConstraint>(*own->actor->Rigid(), *other->actor->Rigid(), pivot(*own->actor, link.joint->anchor),
                                                              pivot(*other->actor, *link.joint->otherAnchor));
  Bullet().addConstraint(link.constraint.get(), true);
}

// ---------------------------------------------------------------- what code has moved

void World::Look() {
  for (const auto& actor : actors) {
    if (actor->stale)
      Build(*actor);
    else if (actor->Moves() != actor->moves)
      Place(*actor);
    if (actor->node->Layer() != actor->layer) SetLayer(*actor, actor->node->Layer());
  }
  // Comes after the actors, since a constraint needs both rigid bodies built. A joint that lacks
  // one is tried again with the next look.
  for (Link& link : links)
    if (!link.constraint) Connect(link);
}

void World::Place(Actor& actor) {
  const Vec3 oldPosition = actor.position, oldScale = actor.scale;
  const Quat oldTurn = actor.turn;
  actor.ReadPlace();
  // A compound counts as scaled whenever this is reached, because a child may have shifted while
  // the body's own place stayed the same.
  const bool scaled = actor.scale != oldScale || actor.Compound();
  if (!scaled && actor.position == oldPosition && actor.turn == oldTurn) return;

  if (actor.IsSolid()) WakeAround(actor);
  if (scaled) {
    actor.Measure();
    // Contacts remember points on the old shape: a smaller one would hang from them in the air.
    Bullet().getPairCache()->cleanProxyFromPairs(actor.object->getBroadphaseHandle(), Bullet().getDispatcher());
  }
  const btTransform pose = actor.Pose();
  if (btRigidBody* const rigid = actor.Rigid()) {
    if (scaled) actor.ApplyToBody();
    rigid->setCenterOfMassTransform(pose);
    rigid->setInterpolationWorldTransform(pose);   // a jump is no speed
    rigid->activate(true);
    for (int i = 0; i < rigid->getNumConstraintRefs(); i++) {
      rigid->getConstraintRef(i)->getRigidBodyA().activate();
      rigid->getConstraintRef(i)->getRigidBodyB().activate();
    }
  } else {
    actor.object->setWorldTransform(pose);
    actor.object->forceActivationState(ACTIVE_TAG);
  }
  // The box must follow at once: the second WakeAround reads it to wake those at the new place, as
  // the first did at the old.
  Bullet().updateSingleAabb(actor.object.get());
  if (actor.IsSolid()) WakeAround(actor);
}

void World::SetLayer(Actor& actor, int layer) {
  actor.layer = layer;
  btBroadphaseProxy* const proxy = actor.object->getBroadphaseHandle();
  // Set before the refresh, which makes a new proxy from the group and mask of this one.
  proxy->m_collisionFilterGroup = static_cast<int>(1u << layer);
  proxy->m_collisionFilterMask = static_cast<int>(layerMasks[static_cast<size_t>(layer)]);
  Bullet().refreshBroadphaseProxy(actor.object.get());   // finds its pairs anew
  actor.object->activate();
}

void World::SetLayersCollide(int a, int b, bool collide) {
  const auto set = [&](int of, int with) {
    uint32_t& mask = layerMasks[static_cast<size_t>(of)];
    // Parting layers 1 and 3 clears bit 3 in the mask of 1 and bit 1 in the mask of 3, so both
    // directions agree.
    mask = collide ? mask | 1u << with : mask & ~(1u << with);
  };
  if (LayersCollide(a, b) == collide) return;
  set(a, b), set(b, a);
  for (const auto& actor : actors)
    if (actor->object && (actor->layer == a || actor->layer == b)) SetLayer(*actor, actor->layer);
}

void World::SetGravity(Vec3 next) {
  gravity = next;
  for (const auto& actor : actors)
    if (btRigidBody* const rigid = actor->Rigid()) {
      actor->ApplyToBody();
      rigid->activate();
    }
}

void World::WakeAround(const Actor& actor) {
  const btVector3 margin(0.05f, 0.05f, 0.05f);
  btVector3 low, high;
  space->broadphase.getAabb(actor.object->getBroadphaseHandle(), low, high);
  Waker waker;
  space->broadphase.aabbTest(low - margin, high + margin, waker);
}

// ---------------------------------------------------------------- a step

bool World::IsSleeping() const {
  // A stale actor counts as awake, and testing that first keeps its object, which may be null,
  // from being read.
  return std::none_of(actors.begin(), actors.end(), [](const auto& a) { return a->stale || a->object->isActive(); });
}

void World::CapSpins() {
  for (const auto& actor : actors) {
    btRigidBody* const rigid = actor->Rigid();
    if (!rigid || !rigid->isActive()) continue;
    const float spin = rigid->getAngularVelocity().length();
    if (spin > RigidBody::kFastestSpin) rigid->setAngularVelocity(rigid->getAngularVelocity() * (RigidBody::kFastestSpin / spin));
  }
}

void World::Step() {
  Look();
  if (IsSleeping()) return;
  CapSpins();
  gContactStartedCallback = &NoteTouch;
  // With 0 substeps Bullet takes the given time as one step, without saving up remainders or
  // interpolating.
  Bullet().stepSimulation(Time::kFixedStep, 0);
  gContactStartedCallback = nullptr;
  for (const auto& actor : actors) {
    if (!actor->body)
      actor->object->forceActivationState(ISLAND_SLEEPING);   // walls and triggers only wake when they are moved
    else if (actor->object->isActive() && !actor->body->IsKinematic())
      actor->WritePlace();
  }
  // Comes last, because handlers may add or remove actors, which would break the loop above.
  TellTouches();
}
