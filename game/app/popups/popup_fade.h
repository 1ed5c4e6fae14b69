#pragma once

#include "game/app/game_state.h"

// While a popup opens its veil fades in, while it closes all of it fades out. Lies beside the popup's GameState.
class PopupFade : public Component {
  COMPONENT(PopupFade, Component)

 protected:
  void OnCreate() override;
  void OnLateUpdate() override;

 private:
  void BringContents();
  Ref<CanvasGroup> veil;
  float stays = 0;   // seconds before it fades out: for one with the same sky as the next
  bool bringsContents = true;   // not those of a popup whose own animation opens it
  Ref<CanvasGroup> whole;
  float veilAlpha = 0;
  StateStatus shown = StateStatus::NotInitialized;
};
