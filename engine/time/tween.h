#pragma once

#include "engine/scene/node.h"
#include "engine/time/ease.h"
#include "engine/time/path.h"

// Tweens change something over time:
//
//   tween::Scale(panel, 1.0f, 0.2f).Ease(Ease::OutBack).OnComplete([=] { ... });
//
// A tween starts at the end of the statement that builds it, or when it is awaited. Without delay and length it applies its end
// value and calls back right there. It runs on game time with out-quad unless told otherwise, and reads its start value when
// motion begins, after the delay. It goes on while its object is hidden and ends silently when the object is gone.
// Killing never completes and never calls back; completing jumps to the end and does.

ENUM(LoopKind, Restart, Yoyo, Incremental)

class TweenGroup;

namespace detail {
class TweenState;
}

// A tween that was started. All of it is harmless on one that has ended, and safe inside its own callbacks.
class Tween {
 public:
  Tween() = default;
  bool Running() const;   // also while paused
  void Kill();
  void Complete();
  void Pause();
  void Resume();
  void Restart();   // also one that has ended, while somebody holds it
  void SetSpeed(float times);
  explicit operator bool() const { return Running(); }

 private:
  friend class TweenMaker;
  friend class TweenGroup;
  friend TweenGroup TweensWhere(const std::function<bool(const detail::TweenState&)>& wanted);
  std::shared_ptr<detail::TweenState> state;
};

// Several at once: tween::Of(panel).Kill().
class TweenGroup {
 public:
  explicit TweenGroup(std::vector<Tween> all) : all(std::move(all)) {}
  bool Any() const { return !all.empty(); }
  void Kill();
  void Complete();
  void Pause();
  void Resume();
  void Restart();
  void SetSpeed(float times);

 private:
  std::vector<Tween> all;
};

// What the functions below return. Keep a handle with `Tween t = tween::Scale(...)`, never with `auto`.
class TweenMaker {
 public:
  explicit TweenMaker(std::shared_ptr<detail::TweenState> state) : state(std::move(state)) {}
  TweenMaker(TweenMaker&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
  ~TweenMaker();

  TweenMaker&& Ease(::Ease ease, float overshoot = kOvershoot) &&;
  TweenMaker&& Ease(Curve curve) &&;
  TweenMaker&& Delay(float seconds) &&;
  TweenMaker&& Unscaled(bool on = true) &&;
  TweenMaker&& Scaled() && { return std::move(*this).Unscaled(false); }
  TweenMaker&& Loops(int count, LoopKind kind = LoopKind::Restart) &&;   // -1: endless; each half of a yoyo is one
  TweenMaker&& Relative() &&;                                            // the end value counts from the start value
  TweenMaker&& Speed(float times) &&;
  TweenMaker&& Id(std::string id) &&;                    // for tween::WithId; many may have the same
  TweenMaker&& Target(const Object* object) &&;          // for tween::Of, and to end with it
  TweenMaker&& OnStart(std::function<void()> call) &&;   // when motion begins
  TweenMaker&& OnStep(std::function<void()> call) &&;
  TweenMaker&& OnLoop(std::function<void()> call) &&;   // at the end of each
  TweenMaker&& OnComplete(std::function<void()> call) &&;

  Tween Started() &&;
  operator Tween() && { return std::move(*this).Started(); }

 private:
  friend class Sequence;
  std::shared_ptr<detail::TweenState> state;
};

namespace tween {

// ---- nodes, also given by one of their components: these target the node
TweenMaker Move(NodeArgument node, Vec3 to, float seconds);   // in the world
TweenMaker MoveLocal(NodeArgument node, Vec3 to, float seconds);
TweenMaker MoveAnchored(NodeArgument node, Vec2 to, float seconds);
enum class Axis { X, Y, Z };
TweenMaker MoveAlong(NodeArgument node, Axis axis, float to, float seconds);   // one axis, in the world
TweenMaker MoveLocalAlong(NodeArgument node, Axis axis, float to, float seconds);
TweenMaker MoveAnchoredAlong(NodeArgument node, Axis axis, float to, float seconds);
TweenMaker Anchors(NodeArgument node, Vec2 min, Vec2 max, float seconds);
TweenMaker Size(NodeArgument node, Vec2 to, float seconds);
TweenMaker Scale(NodeArgument node, float to, float seconds);
TweenMaker Scale(NodeArgument node, Vec3 to, float seconds);
TweenMaker Turn(NodeArgument node, Vec3 angles, float seconds);   // by the shortest way, in the world
TweenMaker TurnLocal(NodeArgument node, Vec3 angles, float seconds);
TweenMaker TurnBy(NodeArgument node, Vec3 angles, float seconds);   // added to its local angles, also more than 360
TweenMaker Along(NodeArgument node, Path path, float seconds);
// Swings out by `strength` and back. Elasticity 0 never swings to the other side.
TweenMaker PunchScale(NodeArgument node, Vec3 strength, float seconds, int vibrations = 10, float elasticity = 1);
TweenMaker PunchTurn(NodeArgument node, Vec3 angles, float seconds, int vibrations = 10, float elasticity = 1);

// ---- anything else
TweenMaker Number(float from, float to, float seconds, std::function<void(float)> set);
template <class T, class Get, class Set>
TweenMaker Value(const Object* target, Get get, Set set, T to, float seconds);

// Calls later. It belongs to nobody, runs on unscaled time unless told otherwise, and never inside this call.
TweenMaker Call(float seconds, std::function<void()> call);

// ---- those that run
TweenGroup Of(const Object* target);   // what changes this object itself
template <class T>
TweenGroup Of(const Ref<T>& target) {
  return Of(target.TryGet());
}
TweenGroup OfAll(const Ref<Node>& node);   // the node and its components
TweenGroup WithId(std::string_view id);
TweenGroup All();

// ---- for the engine
void Run();
size_t Count();

}   // namespace tween

// Tweens, pauses and calls on one timeline. It starts when the statement that calls Play ends; an ease, loops or speed given
// there bend the whole timeline. In a yoyo, callbacks fire on the way back, too.
class Sequence {
 public:
  Sequence();
  Sequence& Append(TweenMaker&& next);   // after all there is
  Sequence& Join(TweenMaker&& next);     // together with the last one
  Sequence& Insert(float at, TweenMaker&& next);
  Sequence& Append(Sequence next);
  Sequence& Pause(float seconds);
  Sequence& Call(std::function<void()> call);
  Sequence& CallAt(float at, std::function<void()> call);
  float Length() const;
  TweenMaker Play();

 private:
  std::shared_ptr<class Timeline> timeline;
};

#include "engine/time/tween_state.h"
