#pragma once

#include "game/app/game_state.h"

// Fades a whole popup in while it opens and out while it closes. It lies beside the popup's GameState.
class PopupFade : public Component {
  COMPONENT(PopupFade, Component)

 protected:
  void OnCreate() override;
  void OnLateUpdate() override;

 private:
  Ref<GameState> state;
  Ref<CanvasGroup> group;
  StateStatus shown = StateStatus::NotInitialized;
};
