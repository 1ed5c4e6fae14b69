/*
 * Runs coroutines piece by piece over many frames. StartRoutineOn lists a record and runs it to
 * its first wait; awaiting writes the wait into that record, and the passes of a frame resume the
 * routines whose wait is over. Nested routines share the record of the outermost one, whose
 * waiting handle points at the innermost. Ended records stay listed until a sweep, so a step may
 * start or stop others while the list is walked.
 */
#include "engine/time/routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/time/time.h"

struct detail::RunningRoutine {
  Ref<Component> owner;
  std::shared_ptr<void> keep;   // the lambda it was made by
  Routine root;
  Routine::Handle waiting;   // the innermost routine, which goes on when the wait is over
  Wait wait;
  double end = 0;
  int64_t since = 0;   // the frame in which the wait began
  bool stepping = false, ended = false;

  RunningRoutine(Component* owner, Routine routine, std::shared_ptr<void> keep)
      : owner(owner), keep(std::move(keep)), root(std::move(routine)), waiting(root.handle) {
    // Awaits find this record through the promise, and nested routines copy the pointer from their
    // caller, so the record must not move.
    root.handle.promise().running = this;
  }

  void Step() {
    stepping = true;
    waiting.resume();
    stepping = false;
    if (root.handle && root.handle.done()) ended = true;
    if (ended) Free();
  }
  // A coroutine can't be destroyed while it runs, so during a step this only marks it and Step
  // frees it afterwards.
  void Stop() {
    ended = true;
    if (!stepping) Free();
  }
  // Awaited routines live in the frames of their callers, so destroying the root destroys them
  // too.
  void Free() {
    [[maybe_unused]] const Routine old = std::exchange(root, Routine(nullptr));
    keep = nullptr;
  }
  bool Due() {
    // Even a wait of 0 seconds lasts until the next frame.
    if (Time::Frame() <= since) return false;
    switch (wait.kind) {
      case Wait::Kind::Frame: return true;
      case Wait::Kind::GameTime: return Time::Game() >= end;
      case Wait::Kind::UnscaledTime: return Time::Unscaled() >= end;
      case Wait::Kind::RealTime: return Time::Real() >= end;
      case Wait::Kind::Condition: {
        bool over = true;   // a condition that fails ends its wait: nobody hangs
        Guard(owner.TryGet(), "a routine's condition", [&] { over = wait.over(); });
        return over;
      }
      default: return false;
    }
  }
};

namespace {

using detail::RunningRoutine;

constexpr double kGrace = 1e-6;   // the same as a tween's, so that both end in one frame

std::vector<std::shared_ptr<RunningRoutine>> all;   // in the order of starting

void Sweep() {
  std::erase_if(all, [](const auto& r) { return r->ended && !r->stepping; });
}

template <class F>
void StepThose(F&& due) {
  const size_t count = all.size();   // what starts meanwhile has had its first step
  for (size_t i = 0; i < count && i < all.size(); i++)
    if (!all[i]->ended && !all[i]->stepping && due(*all[i])) {
      // Holds the record itself, since a step may add to the list and so move its entries.
      const auto held = all[i];
      held->Step();
    }
}

}   // namespace

void Routine::promise_type::unhandled_exception() { LogFailure(running ? running->owner.TryGet() : nullptr, "a routine"); }

// Only a condition can skip the wait; the other kinds always suspend.
bool Routine::promise_type::Pause::await_ready() { return wait.kind == Wait::Kind::Condition && wait.over(); }

void Routine::promise_type::Pause::await_suspend(Handle handle) {
  detail::RunningRoutine& running = *handle.promise().running;
  running.waiting = handle;
  running.since = Time::Frame();
  running.wait = std::move(wait);
  const double now = running.wait.kind == Wait::Kind::GameTime       ? Time::Game()
                     : running.wait.kind == Wait::Kind::UnscaledTime ? Time::Unscaled()
                                                                     : Time::Real();
  // Seconds(0.5) begun at 2 ends at 2.499999, so that rounding in the summed clock doesn't cost a
  // frame.
  running.end = now + running.wait.seconds - kGrace;
}

bool RoutineHandle::Running() const {
  const auto r = running.lock();
  return r && !r->ended;
}

void RoutineHandle::Stop() {
  if (const auto r = running.lock(); r && !r->ended) r->Stop();
}

RoutineHandle StartRoutineOn(Component* owner, Routine routine, std::shared_ptr<void> keep) {
  RoutineHandle handle;
  if (owner && !owner->IsActive()) {
    Log::Error(owner->Path() + ": a routine can't start while its object is switched off");
    return handle;
  }
  const auto running = std::make_shared<RunningRoutine>(owner, std::move(routine), std::move(keep));
  handle.running = running;
  // Listed before the first step, so that StopRoutinesOf finds it when called from inside that
  // step.
  all.push_back(running);
  if (owner) owner->hasRoutines = true;
  running->Step();
  return handle;
}

void StopRoutinesOf(const Component* owner) {
  for (size_t i = 0; i < all.size(); i++)
    if (!all[i]->ended && all[i]->owner.Id() == owner->Id()) {
      const auto held = all[i];
      held->Stop();
    }
}

void RunRoutines() {
  StepThose([](RunningRoutine& r) { return r.Due(); });
  Sweep();
}

void RunRoutinesAt(Wait::Kind moment) {
  // Counts only passes of its own kind: EndOfFrame(3) goes to 2, 1, 0 and resumes on the third.
  StepThose([&](RunningRoutine& r) { return r.wait.kind == moment && --r.wait.times <= 0; });
}

void StopAllRoutines() {
  // The size is read anew each time, so what gets started while others are torn down is stopped as
  // well.
  for (size_t i = 0; i < all.size(); i++) {
    const auto held = all[i];
    if (!held->ended) held->Stop();
  }
  Sweep();
}
