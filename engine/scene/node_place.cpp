/*
 * Turns local places and anchors into world matrices and sizes. Setters write local values and
 * call Moved, which marks the branch stale; World and Size go through Refresh, which brings the
 * parents up to date first. MarkChange is separate and tells of changes in content or size, not of
 * mere movement. Turn and Scale are multiplied up the parents at each call instead of being read
 * from the matrix.
 */
#include "engine/scene/node.h"

// Where a node is. World places are worked out when somebody asks, once after each change.

void Node::Moved() {
  // Below a stale node everything is stale already, so the walk can stop. Refresh keeps this true
  // by never making a node fresh under a stale parent.
  if (stale) return;
  stale = true;
  moves++;
  for (const auto& child : children) child->Moved();
}

void Node::MarkChange() {
  // One counter for all nodes, so that the new number differs from what any node above had before,
  // whichever child caused it.
  static uint32_t last = 0;
  last++;
  for (Node* n = this; n; n = n->parent) n->changes = last;
}

void Node::Refresh() const {
  if (!stale) return;
  if (parent) parent->Refresh();
  // In a parent 800 wide, anchors from 0 to 1 with a delta of -40 give 760. When both anchors are
  // the same, the delta is the size.
  if (hasRect) size = anchoring.sizeDelta + (parent ? parent->size : Vec2()) * (anchoring.max - anchoring.min);
  const Mat4 local = Mat4::Place(LocalPosition(), turn, scale);
  world = parent && !parent->isSceneRoot ? parent->world * local : local;
  stale = false;
}

const Mat4& Node::World() const {
  Refresh();
  return world;
}

namespace {

// Where an interface node's pivot would be in its parent without an anchored position.
Vec2 AnchorPoint(const Anchoring& a, ::Rect parent) { return parent.Min() + parent.Size() * (a.min + (a.max - a.min) * a.pivot); }

}   // namespace

Vec3 Node::LocalPosition() const {
  if (!hasRect) return position;
  // A parent 800 wide with its pivot in the middle reaches from -400 to 400. Anchors at its right
  // edge give 400, and an anchored position of -30 puts the pivot at 370.
  const Vec2 from = AnchorPoint(anchoring, parent && parent->hasRect ? parent->Rect() : ::Rect());
  return Vec3(from + anchoring.position, position.z);
}

void Node::SetLocalPosition(Vec3 next) {
  // An interface node's x and y follow from its anchors, so the difference goes into the anchored
  // position; of `position` just z counts then.
  if (hasRect) anchoring.position += (next - LocalPosition()).XY();
  position = next;
  Moved();
}

void Node::SetLocalTurn(Quat next) {
  turn = next;
  Moved();
}

void Node::SetLocalScale(Vec3 next) {
  scale = next;
  Moved();
}

Vec3 Node::Position() const {
  const Mat4& w = World();
  return {w.m[12], w.m[13], w.m[14]};
}

void Node::SetPosition(Vec3 next) { SetLocalPosition(parent && !parent->isSceneRoot ? parent->ToLocal(next) : next); }

Quat Node::Turn() const { return parent ? parent->Turn() * turn : turn; }
// Takes the parent's turn off from the left, as Turn puts it on from there.
void Node::SetTurn(Quat next) { SetLocalTurn(parent ? parent->Turn().Inverse() * next : next); }
Vec3 Node::Scale() const { return parent ? parent->Scale() * scale : scale; }

void Node::SetPose(Vec3 nextPosition, Quat nextTurn) {
  SetTurn(nextTurn);
  SetPosition(nextPosition);
}

// ---------------------------------------------------------------- rectangle

void Node::SetAnchoring(const Anchoring& next) {
  hasRect = true;
  anchoring = next;
  Moved();
  MarkChange();
}

void Node::SetAnchors(Vec2 min, Vec2 max) {
  hasRect = true;
  anchoring.min = min, anchoring.max = max;
  Moved();
  MarkChange();
}

void Node::SetPivot(Vec2 pivot) {
  hasRect = true;
  anchoring.pivot = pivot;
  // The size stays the same, so there is no MarkChange.
  Moved();
}

void Node::MovePivot(Vec2 pivot) {
  // Must come before the old pivot is overwritten. With a delta of 100, going from 0.5 to 0 moves
  // the position by -50. The part of the size that comes from the anchors needs nothing, as
  // AnchorPoint shifts with the pivot.
  anchoring.position += (pivot - anchoring.pivot) * anchoring.sizeDelta;
  SetPivot(pivot);
}

void Node::SetAnchoredPosition(Vec2 next) {
  hasRect = true;
  anchoring.position = next;
  Moved();
}

void Node::SetSizeDelta(Vec2 next) {
  // Setting the same size again leaves Changes as it was, so nothing that depends on it has to
  // work again.
  if (hasRect && anchoring.sizeDelta == next) return;
  hasRect = true;
  anchoring.sizeDelta = next;
  Moved();
  MarkChange();
}

Vec2 Node::Size() const {
  if (!hasRect) return {};
  Refresh();
  return size;
}

// Refresh's sum backwards: 760 in a stretched parent of 800 needs a delta of -40.
void Node::SetSize(Vec2 next) { SetSizeDelta(next - (parent ? parent->Size() : Vec2()) * (anchoring.max - anchoring.min)); }

void Node::SetInsets(float left, float top, float right, float bottom) {
  hasRect = true;
  anchoring.min = {0, 0}, anchoring.max = {1, 1};
  anchoring.sizeDelta = {-left - right, -top - bottom};
  // With 10 on the left, 30 on the right and the pivot at 0.5 this gives -10. In a parent 800 wide
  // the pivot lies 390 from the left edge, and the width of 760 starts 380 before it, at 10.
  anchoring.position = Vec2(left, bottom) * (Vec2(1, 1) - anchoring.pivot) - Vec2(right, top) * anchoring.pivot;
  Moved();
  MarkChange();
}

::Rect Node::Rect() const {
  // The pivot is the origin: a width of 100 with the pivot at 0.25 reaches from -25 to 75.
  const Vec2 whole = Size(), low = -(whole * anchoring.pivot);
  return {low.x, low.y, whole.x, whole.y};
}

std::array<Vec3, 4> Node::Corners() const {
  const ::Rect r = Rect();
  const Vec2 low = r.Min(), high = r.Max();
  return {ToWorld({low.x, low.y}), ToWorld({low.x, high.y}), ToWorld({high.x, high.y}), ToWorld({high.x, low.y})};
}

::Rect Node::WorldRect() const {
  const auto corners = Corners();
  // Starts from a real corner, as starting from zero would draw the origin into the rectangle.
  Vec2 low = corners[0].XY(), high = low;
  for (const Vec3& c : corners) low = {std::min(low.x, c.x), std::min(low.y, c.y)}, high = {std::max(high.x, c.x), std::max(high.y, c.y)};
  return ::Rect::Between(low, high);
}
