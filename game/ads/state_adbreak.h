#pragma once

#include "game/app/game_state.h"

class Image;

// "Take a break": a bar fills, then an interstitial comes.
class StateAdbreak : public GameState {
  COMPONENT(StateAdbreak, GameState)

 public:
  inline static Static<Action<>> callback;   // when the break is over, whatever became of the ad; set it before each break

  void OnEnter(bool isAnim) override;
  void OnKeyBack() override {}   // nothing shortens it

 private:
  static void ShowAd();
  static Routine EndBreak();
  Ref<Image> Fill;
};
