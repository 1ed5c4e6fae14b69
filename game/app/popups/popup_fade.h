#pragma once

#include "engine/time/tween.h"
#include "game/app/game_state.h"

// While a popup opens it comes quickly and its veil slowly, while it closes all of it fades out. Under another popup it can't be seen, unless
// it fills the screen: two panels and two veils at a time are too many. Lies beside the popup's GameState.
class PopupFade : public Component {
  COMPONENT(PopupFade, Component)

 protected:
  void OnCreate() override;
  void OnLateUpdate() override;

 private:
  void BringContents();
  void Fade(float alpha, float seconds, Ease ease = Ease::OutQuad);

  Ref<CanvasGroup> veil;
  float stays = 0;              // seconds before it fades out: for one with the same sky as the next
  bool bringsContents = true;   // not those of a popup whose own animation opens it
  Ref<CanvasGroup> whole;
  Tween fade;
  float veilAlpha = 0;
  bool covered = false;
  StateStatus shown = StateStatus::NotInitialized;
};
