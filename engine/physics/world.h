#pragma once

// Bullet behind the components. Only this folder includes it.

#include <btBulletDynamicsCommon.h>

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"

class Joint;
class RigidBody;

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

namespace detail {

struct ColliderShape {
  std::unique_ptr<btCollisionShape> bullet;   // lies around `centre`
  Vec3 centre;
  std::vector<Vec3> corners;   // bounds are read from these, each with a ball around it
  float radius = 0;

  static std::shared_ptr<ColliderShape> Box(Vec3 centre, Vec3 size);
};

// One object of Bullet's: a body with its solid colliders, or one collider by itself.
struct Actor {
  Node* node = nullptr;
  RigidBody* body = nullptr;
  std::vector<Collider*> colliders;
  bool stale = true;   // to be built anew before anybody looks

  std::unique_ptr<btCollisionShape> ownShape;   // when one collider's shape won't do
  std::unique_ptr<btCollisionObject> object;
  Vec3 position, scale;   // of the node, when last looked at or written
  Quat turn;
  Vec3 centre;   // of mass, from the node's place, in its turned space
  uint32_t moves = 0;
  int layer = 0;

  btRigidBody* Rigid() const { return body ? static_cast<btRigidBody*>(object.get()) : nullptr; }
  btCompoundShape* Compound() const;
  bool IsSolid() const { return !colliders.empty() && !colliders.front()->IsTrigger(); }
  Collider* ColliderAt(int child) const { return colliders[Compound() ? static_cast<size_t>(child) : 0]; }
  btTransform Pose() const { return btTransform(ToBullet(turn), ToBullet(position + turn * centre)); }

  uint32_t Moves() const;
  void ReadPlace();     // from the node
  void Measure();       // scales the shapes and finds the centre
  void ApplyToBody();   // what the RigidBody says
  void WritePlace();    // to the node
};

}   // namespace detail

class World {
 public:
  using Actor = detail::Actor;

  static World& I();
  World();
  ~World();

  void Enter(RigidBody& body);
  void Leave(RigidBody& body);
  void Enter(Collider& collider);
  void Leave(Collider& collider);
  void Enter(Joint& joint);
  void Leave(Joint& joint);

  void Rebuild(Actor& actor) { TakeOut(actor); }   // with the next look
  void WakeAround(const Actor& actor);
  void Look();   // takes over what was moved, scaled or changed since the last look
  void Step();
  void Renew();
  void SetGravity(Vec3 next);
  Vec3 Gravity() const { return gravity; }
  void SetLayersCollide(int a, int b, bool collide);
  bool LayersCollide(int a, int b) const { return layerMasks[static_cast<size_t>(a)] >> b & 1; }
  bool IsSleeping() const;
  btDiscreteDynamicsWorld& Bullet() { return space->world; }

 private:
  // Everything that remembers former bodies, and so would make the next heap differ.
  struct Space {
    // The usual ones take a frame's time to make. Whatever finds no room in them gets memory of its own.
    static btDefaultCollisionConstructionInfo Pools() {
      btDefaultCollisionConstructionInfo pools;
      pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 1024;
      return pools;
    }
    btDefaultCollisionConfiguration configuration{Pools()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
  };
  struct Link {
    Joint* joint;
    std::unique_ptr<btPoint2PointConstraint> constraint;
  };

  void Drop(Actor* actor);
  void Build(Actor& actor);
  void TakeOut(Actor& actor);
  void Place(Actor& actor);
  void SetLayer(Actor& actor, int layer);
  void Connect(Link& link);
  void CapSpins();

  std::unique_ptr<Space> space;
  std::vector<std::unique_ptr<Actor>> actors;
  std::vector<Link> links;
  Vec3 gravity{0, -9.81f, 0};
  std::array<uint32_t, 32> layerMasks;
};
