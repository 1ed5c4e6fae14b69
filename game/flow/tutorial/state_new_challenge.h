#pragma once

#include "game/app/game_state.h"

class RawImage;

// A film shows what is new on the board: boxes that hide toys.
class StateNewChallenge : public GameState {
  COMPONENT(StateNewChallenge, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnKeyBack() override { OnCloseClicked(); }
  void OnCloseClicked();
  void OnButtonClicked() { OnCloseClicked(); }

 private:
  Ref<RawImage> rawImage;
};
