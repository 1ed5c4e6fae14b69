#pragma once

#include "game/core/singletons.h"

// The root of play in the main scene. For now it only starts what all screens need.
class GameManager : public SingletonComponent<GameManager> {
  COMPONENT(GameManager, Component)

 protected:
  void OnCreate() override;
};
