#pragma once

#include "game/app/game_state.h"

// The screen in which the popups of scheduled events show, with their short messages. It opens with the first one and closes after the
// last; the back key does neither.
class StateGameEventSystem : public GameState {
  COMPONENT(StateGameEventSystem, GameState)

 public:
  void OnExit(bool isAnim) override;

 protected:
  Vec2 GetMessageStartPosition() override { return {0, -390}; }
  Vec2 GetMessageEndPosition() override { return {0, -320}; }
};
