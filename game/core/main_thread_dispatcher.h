#pragma once

#include "engine/time/post.h"
#include "game/core/singletons.h"

// Where callbacks of outside services hand their work to the main thread. Enqueue may be called from any thread.
class MainThreadDispatcher : public SingletonComponent<MainThreadDispatcher> {
  COMPONENT(MainThreadDispatcher, Component)

 public:
  static void Enqueue(Action<> action);
  static void Enqueue(Routine routine);
  static Routine ActionWrapper(Action<> action);   // calls it and ends a frame later
};
