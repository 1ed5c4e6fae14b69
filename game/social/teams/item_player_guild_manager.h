#pragma once

#include "game/core/singletons.h"

// Keeps the rows of team members fresh.
class ItemPlayerGuildManager : public SingletonComponent<ItemPlayerGuildManager> {
  COMPONENT(ItemPlayerGuildManager, Component)

 public:
  void Initialize() {}
};
