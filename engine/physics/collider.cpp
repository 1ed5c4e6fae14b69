/*
 * Makes Bullet's shapes from the settings of colliders, and tells World when a collider comes,
 * goes or changes. MakeShape of a box, sphere or mesh returns a Bullet shape laid around its own
 * origin, with the centre kept beside it for the actor to place, and corners and a radius for
 * WorldBounds. A box without a size and a mesh without points ask HullOfModel for the model's
 * corners. The setters of these shapes store their values first and then call Fit, which drops the
 * old shape.
 */
#include "engine/physics/collider.h"

#include "engine/physics/box_collider.h"
#include "engine/physics/hull_source.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/sphere_collider.h"
#include "engine/physics/world.h"

DESCRIBE(Collider, FIELDS(isTrigger, friction))
DESCRIBE(BoxCollider, FIELDS(centre, size))
DESCRIBE(SphereCollider, FIELDS(centre, radius))
DESCRIBE(MeshCollider, FIELDS(points))

namespace {

Bounds BoundsOf(std::span<const Vec3> points) {
  // No points give a default Bounds, since there is no first point to start from.
  if (points.empty()) return {};
  Bounds b{points[0], points[0]};
  for (const Vec3& p : points) {
    b.low = {std::min(b.low.x, p.x), std::min(b.low.y, p.y), std::min(b.low.z, p.z)};
    b.high = {std::max(b.high.x, p.x), std::max(b.high.y, p.y), std::max(b.high.z, p.z)};
  }
  return b;
}

}   // namespace

void Collider::OnEnable() { World::I().Enter(*this); }
void Collider::OnDisable() { World::I().Leave(*this); }

void Collider::SetTrigger(bool trigger) {
  if (isTrigger == trigger) return;
  // It leaves while the old value still stands and enters with the new one, so World doesn't see
  // the kind change on a collider it holds. One that is out only stores the value.
  const bool wasIn = actor;
  if (wasIn) World::I().Leave(*this);
  isTrigger = trigger;
  if (wasIn) World::I().Enter(*this);
}

void Collider::SetFriction(float next) {
  friction = next;
  if (actor) World::I().Rebuild(*actor);
}

void Collider::Fit() {
  if (actor) World::I().Rebuild(*actor);
  shape = nullptr;
}

Bounds Collider::WorldBounds() const {
  // After Fit there may be no shape yet; then one is made for this call alone and not kept.
  const auto made = shape ? shape : MakeShape();
  std::vector<Vec3> corners;
  for (const Vec3& corner : made->corners) corners.push_back(GetNode()->ToWorld(corner));
  Bounds bounds = BoundsOf(corners);
  const Vec3 scale = GetNode()->Scale();
  // A sphere has only its centre as a corner, so the radius is added on every side, stretched by
  // the largest scale: 0.5 at scale 2 reaches 1 each way.
  const float around = made->radius * std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
  return {bounds.low - Vec3::All(around), bounds.high + Vec3::All(around)};
}

std::vector<Vec3> Collider::HullOfModel() const {
  const Ref<HullSource> source = GetNode()->TryGetBelow<HullSource>(Node::Hidden::Included);
  const std::span<const Vec3> hull = source ? source->Hull() : std::span<const Vec3>();
  // Stops here before the model's node is asked for, so a null source goes no further.
  if (hull.empty()) throw MissingObject(Path() + " has no model to fit: give it a shape of its own");
  std::vector<Vec3> points(hull.begin(), hull.end());
  const Ref<Component> model = source.As<Component>();
  // Climbs from the model to this node and applies each local placement on the way, innermost
  // first. This node's own is left out, because the points are wanted in its space; a model on the
  // node itself needs no step at all.
  for (Ref<Node> node = model->GetNode(); node != GetNode(); node = node->Parent()) {
    const Mat4 place = Mat4::Place(node->LocalPosition(), node->LocalTurn(), node->LocalScale());
    for (Vec3& point : points) point = place.Point(point);
  }
  return points;
}

// ---------------------------------------------------------------- shapes

std::shared_ptr<detail::ColliderShape> detail::ColliderShape::Box(Vec3 centre, Vec3 size) {
  auto shape = std::make_shared<ColliderShape>();
  shape->centre = centre;
  // A size of (2, 4, 6) gives halves of (1, 2, 3), which Bullet wants, and eight corners at the
  // centre plus or minus these.
  const Vec3 half = size * 0.5f;
  for (const float x : {-half.x, half.x})
    for (const float y : {-half.y, half.y})
      for (const float z : {-half.z, half.z}) shape->corners.push_back(centre + Vec3(x, y, z));
  auto box = std::make_unique<btBoxShape>(ToBullet(half));
  // Thin boxes get a thinner margin: a smallest half of 0.1 leaves 0.01 in place of Bullet's usual
  // 0.04.
  box->setSafeMargin(ToBullet(half));
  shape->bullet = std::move(box);
  return shape;
}

std::shared_ptr<detail::ColliderShape> BoxCollider::MakeShape() const {
  // Only a size of zero on all three axes asks for the model; the stored centre then plays no
  // part.
  if (size != Vec3()) return detail::ColliderShape::Box(centre, size);
  const Bounds around = BoundsOf(HullOfModel());
  return detail::ColliderShape::Box(around.Centre(), around.Size());
}

std::shared_ptr<detail::ColliderShape> SphereCollider::MakeShape() const {
  auto shape = std::make_shared<detail::ColliderShape>();
  shape->centre = centre;
  shape->corners = {centre};
  shape->radius = radius;
  shape->bullet = std::make_unique<btSphereShape>(radius);
  return shape;
}

namespace {

// Bullet turns the box around the hull and takes the box around that: in a heap, half of all pairs then only seem to touch.
class Hull : public btConvexHullShape {
 public:
  // A row of the basis is a world axis seen from the hull, so the farthest corners along it and
  // against it give the exact reach. A rod from (-1, -1, 0) to (1, 1, 0), turned by 45 degrees
  // onto an axis, is only the margin thick across, where the turned box would reach 1.41.
  void getAabb(const btTransform& pose, btVector3& low, btVector3& high) const override {
    for (int axis = 0; axis < 3; axis++) {
      const btVector3 way = pose.getBasis().getRow(axis);
      const auto reach = [&](const btVector3& along) { return way.dot(localGetSupportingVertexWithoutMargin(along)) + pose.getOrigin()[axis]; };
      low[axis] = reach(-way) - getMargin();
      high[axis] = reach(way) + getMargin();
    }
  }
};

}   // namespace

std::shared_ptr<detail::ColliderShape> MeshCollider::MakeShape() const {
  const std::vector<Vec3> hull = points.empty() ? HullOfModel() : points;
  const Bounds around = BoundsOf(hull);
  auto shape = std::make_shared<detail::ColliderShape>();
  shape->centre = around.Centre();
  shape->corners.assign(hull.begin(), hull.end());

  // Bullet lays a margin around every hull. The corners move inward by as much, or things would hover above each other.
  const Vec3 half = around.Size() * 0.5f;
  // At most a quarter of the smallest half, so thin hulls keep a core. With halves (1, 0.1, 1) the
  // margin is 0.025 and y shrinks by 0.75 to 0.075; the margin brings it back to 0.1. A flat hull
  // gets margin 0, and `inner` avoids dividing by its zero extent.
  const float margin = std::min(0.04f, 0.25f * std::min({half.x, half.y, half.z}));
  const auto inner = [&](float extent) { return extent > 0 ? (extent - margin) / extent : 1; };
  const Vec3 shrink(inner(half.x), inner(half.y), inner(half.z));
  auto bullet = std::make_unique<Hull>();
  bullet->setMargin(margin);
  // Each point skips the update of the bounds, which recalcLocalAabb then does once for all.
  for (const Vec3& corner : hull) bullet->addPoint(ToBullet((corner - shape->centre) * shrink), false);
  bullet->recalcLocalAabb();
  shape->bullet = std::move(bullet);
  return shape;
}

void BoxCollider::Set(Vec3 nextCentre, Vec3 nextSize) {
  centre = nextCentre, size = nextSize;
  Fit();
}

void SphereCollider::Set(Vec3 nextCentre, float nextRadius) {
  centre = nextCentre, radius = nextRadius;
  Fit();
}

// An empty list goes back to the hull of the model.
void MeshCollider::SetPoints(std::vector<Vec3> next) {
  points = std::move(next);
  Fit();
}
