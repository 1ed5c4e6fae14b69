#pragma once

#include "game/app/game_state.h"

class Text;

// The bar of won levels fills up, and when it is full the next pack is unlocked.
class StateNewPackProgress : public GameState {
  COMPONENT(StateNewPackProgress, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

 protected:
  void OnCreate() override;

 private:
  static void UnlockNextPack();
  void ShowProgress(float part);

  Ref<Node> ProgressParent;
  Ref<CanvasGroup> ProgressCvg;
  Ref<Image> ProgressImage;
  Ref<Text> ProgressText;
};
