#pragma once

#include "game/core/singletons.h"

// Keeps the offers in the team chat fresh.
class GuildMessageManager : public SingletonComponent<GuildMessageManager> {
  COMPONENT(GuildMessageManager, Component)

 public:
  void Initialize() {}
};
