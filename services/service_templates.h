/*
 * Turns a service call into a task that is answered later. Answer notes the call and takes its
 * script at once, but leaves the work to Later; the outcome goes through a TaskSource, whose
 * Settle posts the change and then hands the finished task to whoever waits.
 */
#pragma once

#include "engine/device/device.h"
#include "engine/time/post.h"

// Part of service.h.

template <class T>
void Task<T>::PostCall(Action<Task> call) const {
  Post([call = std::move(call), task = *this] { call(task); });
}

template <class T>
template <class F>
void TaskSource<T>::Settle(F change) const {
  Post([task = task, change = std::move(change)] {
    // Looked at only here, when the post runs: two answers may both be on their way, and the first
    // to arrive wins.
    if (!task.Running()) return;
    change(*task.state);
    // The list is emptied first, so the state lets go of actions that may themselves hold the
    // task.
    for (auto& call : std::exchange(task.state->waiting, {})) Guard(call.Owner(), "a task's action", [&] { call(task); });
  });
}

template <class T, class F>
Task<T> Answer(const std::string& name, const ValueMap& arguments, F produce, Services::Needs needs) {
  Services::Record(name, arguments);
  const TaskSource<T> source;
  const Services::Script script = Services::TakeScript(name).value_or(Services::Script());
  if (script.silent && !script.done) return source.GetTask();
  auto work = [=]() mutable {
    if constexpr (std::is_invocable_v<F, const ValueMap&>)
      return produce(script.values);
    else
      return produce();
  };
  Services::Later(script.delay, [=]() mutable {
    if (script.done) Guard(nullptr, "a service", work);
    if (script.silent) return;
    if (script.cancelled) return source.Cancel();
    if (!script.failure.empty()) return source.Fail(script.failure, script.code);
    // The network counts when the answer is due, not when the call was made.
    if (needs == Services::Needs::Network && !Device::IsConnected()) return source.Fail("offline");
    try {
      if constexpr (std::is_void_v<decltype(work())>) {
        work();
        source.Succeed(T());
      } else {
        source.Succeed(work());
      }
    } catch (const std::exception& e) {
      source.Fail(e.what());
    } catch (...) {
      source.Fail("something was thrown that is no exception");
    }
  });
  return source.GetTask();
}
