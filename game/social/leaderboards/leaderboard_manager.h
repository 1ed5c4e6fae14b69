#pragma once

#include "game/core/singletons.h"

// The way to the leaderboards in the cloud. The game doesn't ask for them yet.
class LeaderboardManager : public Component {
  COMPONENT(LeaderboardManager, Component)

 public:
  inline static Static<Ref<LeaderboardManager>> instance;

 protected:
  void OnCreate() override { instance = this; }
};
