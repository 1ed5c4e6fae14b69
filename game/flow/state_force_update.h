#pragma once

#include "game/app/game_state.h"

// The popup "ForceUpdate": a newer game is in the store. Remote settings tell whether the player may go on without it.
class StateForceUpdate : public GameState {
  COMPONENT(StateForceUpdate, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnClickDownload();
  void OnClickLater();

 private:
  Ref<Node> board, btnDownload, btnLater;
  Vec2 fullSize, notFullSize;         // of the board: with "Later", without
  std::vector<Vec2> btnDownloadPos;   // the same
};
