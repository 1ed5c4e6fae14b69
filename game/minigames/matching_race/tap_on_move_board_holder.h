#pragma once

#include "engine/physics/contact_handler.h"
#include "engine/scene/component.h"

namespace MiniGames::M01MR {

class TapOnMoveBoard;

// Seven places for what was tapped.
class TapOnMoveBoardHolder : public Component {
  COMPONENT(TapOnMoveBoardHolder, Component)

 public:
  Vec3 GetHolderPosition(int index) const;   // beyond the last place the row goes on

 protected:
  void OnCreate() override;   // fits the row to the screen

 private:
  std::vector<Ref<Node>> _holders;
};

// The line that nothing on the board may reach.
class TapToMoveOnBoardDeadZone : public Component, public TriggerHandler {
  COMPONENT(TapToMoveOnBoardDeadZone, Component)

 public:
  void Init(Ref<TapOnMoveBoard> game) { _miniGame = game, _isEndGame = false; }

 protected:
  void OnTriggerEnter(Ref<Collider> other) override;

 private:
  bool _isEndGame = false;
  Ref<TapOnMoveBoard> _miniGame;
};

// Beats where something comes too near to the line.
class TapOnMoveBoardWarningSign : public Component {
  COMPONENT(TapOnMoveBoardWarningSign, Component)

 public:
  void PlayAnimation();
  void StopAnimation();
};

}   // namespace MiniGames::M01MR
