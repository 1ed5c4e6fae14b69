#pragma once

#include <coroutine>
#include <functional>
#include <memory>

#include "engine/base/ref.h"

class Component;
class Routine;

// What a routine waits for. A wait holds only its length: one value may serve many routines.
struct Wait {
  enum class Kind { Frame, EndOfFrame, PhysicsStep, GameTime, UnscaledTime, RealTime, Condition };
  Kind kind = Kind::Frame;
  double seconds = 0;
  int times = 1;
  std::function<bool()> over;
};

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame(int times = 1) { return {Wait::Kind::EndOfFrame, 0, times, {}}; }   // after layout, also without a window
inline Wait PhysicsStep() { return {Wait::Kind::PhysicsStep, 0, 1, {}}; }
inline Wait Seconds(double seconds) { return {Wait::Kind::GameTime, seconds, 1, {}}; }   // at least one frame
inline Wait UnscaledSeconds(double seconds) { return {Wait::Kind::UnscaledTime, seconds, 1, {}}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealTime, seconds, 1, {}}; }
inline Wait Until(std::function<bool()> condition) {
  return {Wait::Kind::Condition, 0, 1, std::move(condition)};
}   // tested at once, then every frame
inline Wait While(std::function<bool()> condition) {
  return Until([condition = std::move(condition)] { return !condition(); });
}

namespace detail {
struct RunningRoutine;
}

// A routine that was started. Stopping an ended one is harmless. A routine can wait for another's handle.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool Running() const;
  void Stop();   // a step that is running finishes first
  explicit operator bool() const { return Running(); }

 private:
  friend class Routine;
  friend RoutineHandle StartRoutineOn(Component* owner, Routine routine, std::shared_ptr<void> keep);
  std::weak_ptr<detail::RunningRoutine> running;
};

// Work that goes on over many frames, written as one function with co_await. It does nothing until it is started on a
// component or awaited by another routine, and it ends when the component's object is switched off or destroyed.
// Take parameters by value: a reference may be gone after the first wait.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }

 private:
  friend struct detail::RunningRoutine;
  explicit Routine(Handle handle) : handle(handle) {}
  Handle handle;
};

// Anything else that can be awaited has `bool Running() const`: tweens, tasks, handles.
template <class T>
concept Awaitable = requires(const T& t) {
  { t.Running() } -> std::same_as<bool>;
};

struct Routine::promise_type {
  detail::RunningRoutine* running = nullptr;
  Handle caller;

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();   // logged with the owner; whoever awaits the routine goes on

  struct BackToCaller {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept {
      if (ended.promise().caller) return ended.promise().caller;
      return std::noop_coroutine();
    }
    void await_resume() noexcept {}
  };
  BackToCaller final_suspend() noexcept { return {}; }

  struct Pause {
    Wait wait;
    bool await_ready();
    void await_suspend(Handle handle);
    void await_resume() {}
  };
  struct Call {
    Routine routine;
    bool await_ready() { return !routine.handle; }
    std::coroutine_handle<> await_suspend(Handle caller) {
      routine.handle.promise().running = caller.promise().running;
      routine.handle.promise().caller = caller;
      return routine.handle;
    }
    void await_resume() {}
  };

  Pause await_transform(Wait wait) { return {std::move(wait)}; }
  Call await_transform(Routine&& routine) { return {std::move(routine)}; }
  template <class T>
  requires Awaitable<std::remove_cvref_t<T>> Pause await_transform(T&& something) {
    return {Until([held = std::remove_cvref_t<T>(std::forward<T>(something))] { return !held.Running(); })};
  }
  template <class T>
  requires requires(T&& maker) { std::move(maker).Started(); }
  Pause await_transform(T&& maker) {   // what awaiting starts: a tween that is being built
    return await_transform(std::move(maker).Started());
  }
};

// ---- for the engine

RoutineHandle StartRoutineOn(Component* owner, Routine routine, std::shared_ptr<void> keep = nullptr);
void StopRoutinesOf(const Component* owner);
void RunRoutines();                      // the pass of a frame
void RunRoutinesAt(Wait::Kind moment);   // EndOfFrame or PhysicsStep
void StopAllRoutines();
