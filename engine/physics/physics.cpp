/*
 * Answers questions about rays and spheres, and hands the settings of the physics world on to
 * World. Each query calls World's Look first and then lets Bullet call back: needsCollision sorts
 * out layers, and addSingleResult finds the collider through the Actor in the object's user
 * pointer. Colliders that don't pass Counts are left out of the results.
 */
#include "engine/physics/physics.h"

#include "engine/physics/world.h"

namespace {

// What was destroyed in this frame still lives, but nobody may hit it.
bool Counts(const Collider& collider) {
  const Ref<Node>& node = collider.GetNode();
  if (node->IsDestroyed()) return false;
  // The node may live on without this collider, so its present list decides.
  const auto all = node->All<Collider>();
  return std::find(all.begin(), all.end(), Ref<const Collider>(&collider)) != all.end();
}

const detail::Actor& ActorOf(const btCollisionObject* object) { return *static_cast<const detail::Actor*>(object->getUserPointer()); }

// The proxy's group holds the bits of the object's layer; one bit in common with the mask is
// enough.
bool InLayers(const btBroadphaseProxy* proxy, Physics::Layers layers) { return static_cast<Physics::Layers>(proxy->m_collisionFilterGroup) & layers; }

class Ray : public btCollisionWorld::RayResultCallback {
 public:
  // The whole cast happens in here, and `hits` is ready afterwards. A length of 0 or less finds
  // nothing.
  Ray(Vec3 from, Vec3 direction, float length, Physics::Layers layers, bool nearestOnly)
      : from(from), way(direction.Normalized() * length), length(length), layers(layers), nearestOnly(nearestOnly) {
    if (length > 0 && way != Vec3()) {
      World::I().Look();
      World::I().Bullet().rayTest(ToBullet(from), ToBullet(from + way), *this);
    }
    // Bullet reports hits in the order of its search, not by distance.
    std::stable_sort(hits.begin(), hits.end(), [](const auto& a, const auto& b) { return a.distance < b.distance; });
  }
  std::vector<Physics::RayHit> hits;

 private:
  bool needsCollision(btBroadphaseProxy* proxy) const override { return InLayers(proxy, layers); }
  btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool normalInWorldSpace) override {
    const auto* const part = result.m_localShapeInfo;
    // Only shapes with parts send this info; for a compound the index is that of the child. A
    // single shape has none and counts as 0.
    Collider* const collider = ActorOf(result.m_collisionObject).ColliderAt(part ? part->m_triangleIndex : 0);
    // The fraction stays as it was, so the ray goes on to what lies behind.
    if (!Counts(*collider)) return m_closestHitFraction;
    const btVector3 normal =
        normalInWorldSpace ? result.m_hitNormalLocal : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
    if (nearestOnly) {
      hits.clear();
      // Shortens the ray to this hit, so that only nearer ones can replace it. For all hits it
      // keeps its full length, and nothing hides what is behind.
      m_closestHitFraction = result.m_hitFraction;
    }
    // The fraction runs from 0 to 1 along the ray: 0.25 of a length of 8 is a distance of 2.
    hits.push_back({collider, from + way * result.m_hitFraction, FromBullet(normal), length * result.m_hitFraction});
    return m_closestHitFraction;
  }

  Vec3 from, way;
  float length;
  Physics::Layers layers;
  bool nearestOnly;
};

struct Overlaps : btCollisionWorld::ContactResultCallback {
  Physics::Layers layers;
  std::vector<Ref<Collider>> found;

  bool needsCollision(btBroadphaseProxy* proxy) const override { return InLayers(proxy, layers); }
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int indexA, const btCollisionObjectWrapper* b, int,
                           int indexB) override {
    // Bullet may pass the ball as either of the two, so the empty user pointer tells which one it
    // is.
    const bool other = a->getCollisionObject()->getUserPointer() == nullptr;   // the ball itself belongs to nobody
    const Ref<Collider> collider = ActorOf((other ? b : a)->getCollisionObject()).ColliderAt(other ? indexB : indexA);
    // A distance above 0 is a gap, not a touch. One collider can report several points but is
    // listed once.
    if (point.getDistance() <= 0 && Counts(*collider) && std::find(found.begin(), found.end(), collider) == found.end()) found.push_back(collider);
    return 0;
  }
};

}   // namespace

void Physics::Renew() { World::I().Renew(); }
Vec3 Physics::Gravity() { return World::I().Gravity(); }
void Physics::SetGravity(Vec3 gravity) { World::I().SetGravity(gravity); }
// Layer 3 gives 8, the bit that InLayers compares.
Physics::Layers Physics::LayerMask(std::string_view layer) { return 1u << LayerOf(layer); }
void Physics::SetLayersCollide(int a, int b, bool collide) { World::I().SetLayersCollide(a, b, collide); }
bool Physics::LayersCollide(int a, int b) { return World::I().LayersCollide(a, b); }

std::optional<Physics::RayHit> Physics::Raycast(Vec3 from, Vec3 direction, float length, Layers layers) {
  const Ray ray(from, direction, length, layers, true);
  return ray.hits.empty() ? std::nullopt : std::optional(ray.hits.front());
}

std::vector<Physics::RayHit> Physics::RaycastAll(Vec3 from, Vec3 direction, float length, Layers layers) {
  return Ray(from, direction, length, layers, false).hits;
}

std::vector<Ref<Collider>> Physics::OverlapSphere(Vec3 centre, float radius, Layers layers) {
  World::I().Look();
  // Ball and object live only for this call and never join the world; the object merely points to
  // the ball, which has to outlast the test.
  btSphereShape ball(radius);
  btCollisionObject object;
  object.setCollisionShape(&ball);
  object.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(centre)));
  Overlaps overlaps;
  overlaps.layers = layers;
  World::I().Bullet().contactTest(&object, overlaps);
  return overlaps.found;
}

bool Physics::IsSleeping() { return World::I().IsSleeping(); }
