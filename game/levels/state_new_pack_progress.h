#pragma once

#include "game/app/game_state.h"

class Text;

// The bar of won levels fills up and unlocks the next pack.
class StateNewPackProgress : public GameState {
  COMPONENT(StateNewPackProgress, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void GoBack() override { GameState::GoBack(); }
  void OnKeyBack() override { GameState::OnKeyBack(); }

 protected:
  void OnCreate() override;

 private:
  Ref<Node> ProgressParent;
  Ref<CanvasGroup> ProgressCvg;
  Ref<Image> ProgressImage;
  Ref<Text> ProgressText;
};
