#pragma once

#include "game/core/singletons.h"

// The way to the teams in the cloud. The game doesn't ask for them yet.
class GuildManager : public Component {
  COMPONENT(GuildManager, Component)

 public:
  inline static Static<Ref<GuildManager>> instance;

 protected:
  void OnCreate() override { instance = this; }
};
