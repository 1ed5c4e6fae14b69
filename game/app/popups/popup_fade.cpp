#include "game/app/popups/popup_fade.h"

#include "engine/ui/tweens.h"

DESCRIBE(PopupFade, NEEDS(CanvasGroup))

void PopupFade::OnCreate() {
  state = Get<GameState>();
  group = Get<CanvasGroup>();
}

void PopupFade::OnLateUpdate() {
  const StateStatus now = state->Status();
  if (std::exchange(shown, now) == now) return;
  if (now == StateStatus::DidEnter) {
    tween::Of(group).Kill();
    group->SetAlpha(0);
    tween::Fade(group, 1, state->DurationIn() / 2);
  } else if (now == StateStatus::DidExit) {
    tween::Of(group).Kill();
    tween::Fade(group, 0, state->DurationOut());
  }
}
