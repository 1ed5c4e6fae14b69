#pragma once

#include "engine/base/base.h"
#include "engine/time/routine.h"

class Node;

// All behaviour of the game hangs on nodes as components. Each class says so once:
//
//   class Spinner : public Component {
//     COMPONENT(Spinner, Component)
//    public:
//     ...
//   };
//   DESCRIBE(Spinner, FIELDS(speed))             in the .cpp
//
// The second name is the nearest base class that is described itself.
#define COMPONENT(Class, Base)                                                                                                                \
 public:                                                                                                                                      \
  using DescribedBase = Base;                                                                                                                 \
  using DescribedSelf = Class;                                                                                                                \
  static const TypeInfo& Description();                                                                                                       \
  const TypeInfo& Type() const override { return Description(); }                                                                             \
  static constexpr unsigned OverriddenHooks() {                                                                                               \
    return detail::HookBits(&Class::OnFixedUpdate, &Class::OnUpdate, &Class::OnLateUpdate, &Class::OnPause, &Class::OnFocus, &Class::OnQuit); \
  }                                                                                                                                           \
                                                                                                                                              \
 private:

class Component : public Object {
 public:
  using DescribedBase = void;
  using DescribedSelf = Component;
  static const TypeInfo& Description();
  virtual const TypeInfo& Type() const { return Description(); }
  std::string Path() const override;   // "Home/Panel/OK (Button)"

  const Ref<Node>& GetNode() const { return node; }
  bool IsActive() const;   // its node and all above it are on
  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool on);                    // its own flag; the node stays as it is
  bool IsRunning() const { return running; }   // active and enabled, so its hooks are called

  // What is asked of the node most often.
  const std::string& Name() const;
  void SetActive(bool on);
  template <class T>
  Ref<T> Get() const;   // of the same node; throws when there is none
  template <class T>
  Ref<T> TryGet() const;
  Ref<Node> Find(std::string_view path) const;   // below the node; throws when there is none
  template <class T>
  Ref<T> Find(std::string_view path) const;

  // Runs up to its first wait before it returns.
  RoutineHandle StartRoutine(Routine routine) { return StartRoutineOn(this, std::move(routine)); }
  template <class F>
  requires std::is_invocable_r_v<Routine, F&> RoutineHandle StartRoutine(F makeRoutine) {   // the lambda lives as long as its routine
    auto kept = std::make_shared<F>(std::move(makeRoutine));
    return StartRoutineOn(this, (*kept)(), kept);
  }
  void StopRoutines() { StopRoutinesOf(this); }

  // Calls later, on unscaled time, also while it is switched off; not once it is gone.
  void Later(float seconds, Action<> call) const;

 protected:
  // Inside the call that makes the object, as soon as it is active; all of a new branch or scene before the first OnEnable.
  virtual void OnCreate() {}
  virtual void OnEnable() {}
  // Once, in a later pass than OnCreate and before the object is first drawn.
  virtual void OnStart() {}
  virtual void OnFixedUpdate() {}   // every 0.02 s of game time
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}   // only after OnCreate
  // The app leaves the screen: OnFocus(false), OnPause(true); it comes back: OnPause(false), OnFocus(true).
  virtual void OnPause(bool) {}
  virtual void OnFocus(bool) {}
  virtual void OnQuit() {}

 private:
  friend class Node;
  friend class Hooks;
  friend class Graveyard;
  friend class Cloner;
  friend RoutineHandle StartRoutineOn(Component*, Routine, std::shared_ptr<void>);

  Ref<Node> node;
  bool enabled = true, created = false, running = false, started = false, hasRoutines = false;
};

namespace detail {

enum Hook : unsigned { kFixedUpdate = 1, kUpdate = 2, kLateUpdate = 4, kPause = 8, kFocus = 16, kQuit = 32 };

// Which hooks a class has of its own: a method that only Component declares has Component's type.
template <class... Methods>
constexpr unsigned HookBits(Methods...) {
  unsigned bits = 0, bit = 1;
  ((bits |= std::is_same_v<Methods, void (Component::*)()> || std::is_same_v<Methods, void (Component::*)(bool)> ? 0 : bit, bit <<= 1), ...);
  return bits;
}

}   // namespace detail

#include "engine/scene/node.h"
