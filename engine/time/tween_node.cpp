/*
 * Builds the tweens that act on a node. Most go through Change or ChangeAxis, which wrap a getter
 * and a setter of Node in a value tween; turns and paths have their own states, put together by
 * Made. All of them name the node as target, which is what lets the plain pointers and references
 * in here be used: a step is taken only while the target is alive. Start values are read in Begin,
 * when motion starts, not when the tween is built.
 */
#include "engine/time/tween.h"

// Tweens of a node's place, size, turn and scale.

namespace {

// The tween ends with its node, so the plain pointer is good whenever one of the two functions runs.
template <class T>
TweenMaker Change(const Ref<Node>& node, T (Node::*get)() const, void (Node::*set)(T), T to, float seconds) {
  Node* const n = node.Get();
  return tween::Value(
      n, [n, get] { return (n->*get)(); }, [n, set](T value) { (n->*set)(value); }, to, seconds);
}

// Changes one component. The whole value is read anew at each step and only that part replaced, so
// tweens on different axes of one node can run together without undoing each other.
template <class T>
TweenMaker ChangeAxis(const Ref<Node>& node, T (Node::*get)() const, void (Node::*set)(T), tween::Axis axis, float to, float seconds) {
  Node* const n = node.Get();
  // Counts from x, so T has to hold its floats in a row in the order of the axes.
  const auto part = [axis](T& v) -> float& { return (&v.x)[static_cast<int>(axis)]; };
  return tween::Value(
      n,
      [n, get, part] {
        T whole = (n->*get)();
        return part(whole);
      },
      [n, get, set, part](float value) {
        T whole = (n->*get)();
        part(whole) = value;
        (n->*set)(whole);
      },
      to, seconds);
}

// Turns between two rotations rather than between angles. A rotation knows no full turns: a goal
// of 370 degrees is the same as 10. TurnBy works on the angles for that reason.
class TurnTween final : public detail::TweenState {
 public:
  TurnTween(Node& node, Quat to, bool world) : node(node), to(to), world(world) {}

 private:
  void Begin() override { from = world ? node.Turn() : node.LocalTurn(); }
  void Show(float eased) override {
    const Quat now = Quat::Slerp(from, to, eased);
    if (world)
      node.SetTurn(now);
    else
      node.SetLocalTurn(now);
  }
  Node& node;
  Quat from, to;
  bool world;
};

// Moves a node along a path, in the space the path names, and can make it face where it is going.
class PathTween final : public detail::TweenState {
 public:
  PathTween(Node& node, Path path) : node(node), path(std::move(path)) {}

 private:
  bool InWorld() const { return path.Where() == Path::Space::World; }
  // The path gets the node's place as its start only now, so a delay or an earlier tween may still
  // move the node.
  void Begin() override { path.StartAt(InWorld() ? node.Position() : node.LocalPosition()); }
  void Show(float eased) override {
    const Vec3 here = path.At(eased);
    if (InWorld())
      node.SetPosition(here);
    else
      node.SetLocalPosition(here);
    if (path.Ahead() <= 0) return;
    // Looks at a point further on, but not past the end: at 0.95 with 0.1 ahead, it looks at 1.
    const Vec3 way = path.At(std::min(eased + path.Ahead(), 1.0f)) - here;
    // At the end both points coincide and give no direction, so the node keeps its last turn. The
    // limit is a distance of about 0.00003.
    if (way.LengthSquared() < 1e-9f) return;
    if (InWorld())
      node.SetTurn(Quat::Look(way));
    else
      node.SetLocalTurn(Quat::Look(way));
  }
  Node& node;
  Path path;
};

// For states that are not value tweens. The node must exist, as it is passed on by reference, and
// setting the target is what ends the tween with it.
template <class T, class... Args>
TweenMaker Made(const Ref<Node>& node, float seconds, Args&&... args) {
  auto state = std::make_shared<T>(*node, std::forward<Args>(args)...);
  state->target = node.Get();
  state->length = seconds;
  return TweenMaker(std::move(state));
}

// Swings that die away; the way back to the other side shrinks with the elasticity.
TweenMaker Punch(const Ref<Node>& node, Vec3 (Node::*get)() const, void (Node::*set)(Vec3), Vec3 strength, float seconds, int vibrations,
                 float elasticity) {
  Node* const n = node.Get();
  // Shared by the two functions below: the first stores the value when motion begins, the second
  // swings around it.
  const auto start = std::make_shared<Vec3>();
  return tween::Value(
             n,
             [n, get, start] {
               *start = (n->*get)();
               return 0.0f;
             },
             [n, set, start, strength, vibrations, elasticity](float t) {
               // Vibrations count half swings. With 2, a quarter of the way gives 0.75 of the
               // strength; three quarters give -0.25, which elasticity 0.5 makes -0.125. At the
               // end it is exactly 0, so the node is back at its start value.
               const float swing = t >= 1 ? 0 : std::sin(t * kPi * static_cast<float>(std::max(vibrations, 1))) * (1 - t);
               (n->*set)(*start + strength * (swing < 0 ? swing * elasticity : swing));
             },
             1.0f, seconds)
      .Ease(Ease::OutQuad);
}

}   // namespace

namespace tween {

TweenMaker Move(NodeArgument node, Vec3 to, float seconds) { return Change(node, &Node::Position, &Node::SetPosition, to, seconds); }
TweenMaker MoveLocal(NodeArgument node, Vec3 to, float seconds) { return Change(node, &Node::LocalPosition, &Node::SetLocalPosition, to, seconds); }
TweenMaker MoveAnchored(NodeArgument node, Vec2 to, float seconds) {
  return Change(node, &Node::AnchoredPosition, &Node::SetAnchoredPosition, to, seconds);
}
TweenMaker MoveAlong(NodeArgument node, Axis axis, float to, float seconds) {
  return ChangeAxis(node, &Node::Position, &Node::SetPosition, axis, to, seconds);
}
TweenMaker MoveLocalAlong(NodeArgument node, Axis axis, float to, float seconds) {
  return ChangeAxis(node, &Node::LocalPosition, &Node::SetLocalPosition, axis, to, seconds);
}
TweenMaker MoveAnchoredAlong(NodeArgument node, Axis axis, float to, float seconds) {
  return ChangeAxis(node, &Node::AnchoredPosition, &Node::SetAnchoredPosition, axis, to, seconds);
}
// Both corners travel in one Vec4, min in x and y, max in z and w, so that they change in the same
// step.
TweenMaker Anchors(NodeArgument node, Vec2 min, Vec2 max, float seconds) {
  Node* const n = node.Get();
  return Value(
      n,
      [n] {
        return Vec4{n->Anchors().min.x, n->Anchors().min.y, n->Anchors().max.x, n->Anchors().max.y};
      },
      [n](Vec4 a) {
        n->SetAnchors({a.x, a.y}, {a.z, a.w});
      },
      Vec4{min.x, min.y, max.x, max.y}, seconds);
}
TweenMaker Size(NodeArgument node, Vec2 to, float seconds) { return Change(node, &Node::Size, &Node::SetSize, to, seconds); }
TweenMaker Scale(NodeArgument node, float to, float seconds) { return Scale(node, Vec3::All(to), seconds); }
TweenMaker Scale(NodeArgument node, Vec3 to, float seconds) { return Change(node, &Node::LocalScale, &Node::SetLocalScale, to, seconds); }
TweenMaker Turn(NodeArgument node, Vec3 angles, float seconds) { return Made<TurnTween>(node, seconds, Quat::Euler(angles), true); }
TweenMaker TurnLocal(NodeArgument node, Vec3 angles, float seconds) { return Made<TurnTween>(node, seconds, Quat::Euler(angles), false); }
// Adds to the angles as plain numbers: from 90, a turn by 720 runs to 810 and goes round twice.
// Relative returns a reference to the temporary maker; returning it moves the state out, so the
// tween does not start here.
TweenMaker TurnBy(NodeArgument node, Vec3 angles, float seconds) {
  return Change(node, &Node::LocalAngles, &Node::SetLocalAngles, angles, seconds).Relative();
}
TweenMaker Along(NodeArgument node, Path path, float seconds) { return Made<PathTween>(node, seconds, std::move(path)); }
// The strength is added to the scale: from 1 with 0.2 and 10 vibrations, the first peak is about
// 1.19.
TweenMaker PunchScale(NodeArgument node, Vec3 strength, float seconds, int vibrations, float elasticity) {
  return Punch(node, &Node::LocalScale, &Node::SetLocalScale, strength, seconds, vibrations, elasticity);
}
TweenMaker PunchTurn(NodeArgument node, Vec3 angles, float seconds, int vibrations, float elasticity) {
  return Punch(node, &Node::LocalAngles, &Node::SetLocalAngles, angles, seconds, vibrations, elasticity);
}

}   // namespace tween
