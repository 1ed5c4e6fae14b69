/*
 * Passes actions and routines on to the engine's posting functions.
 */
#include "game/core/main_thread_dispatcher.h"

DESCRIBE(MainThreadDispatcher)

void MainThreadDispatcher::Enqueue(Action<> action) {
  Post([action = std::move(action)] { action(); });
}

void MainThreadDispatcher::Enqueue(Routine routine) {
  // Shared ownership lets the callable be copied without copying the routine, which can be moved
  // out only once.
  PostRoutine([kept = std::make_shared<Routine>(std::move(routine))] { return std::move(*kept); });
}

Routine MainThreadDispatcher::ActionWrapper(Action<> action) {
  action();
  co_await NextFrame();
}
