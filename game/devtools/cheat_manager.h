#pragma once

#include "game/core/singletons.h"

// The developers' switch for levels: while it is on, each has the same size and plenty of time.
class CheatManager : public SingletonComponent<CheatManager> {
  COMPONENT(CheatManager, Component)

 public:
  inline static Static<bool> EnableCheat{false};
  int objectCount = 0;
  float originScale = 1;   // of the objects
};
