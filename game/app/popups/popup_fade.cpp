#include "game/app/popups/popup_fade.h"

#include "engine/ui/tweens.h"

DESCRIBE(PopupFade, FIELDS(veil, stays) NEEDS(CanvasGroup))

void PopupFade::OnCreate() {
  whole = Get<CanvasGroup>();
  veilAlpha = veil->Alpha();
}

void PopupFade::OnLateUpdate() {
  const Ref<GameState> state = Get<GameState>();
  if (std::exchange(shown, state->Status()) == state->Status()) return;
  if (shown == StateStatus::DidEnter) {
    tween::Of(whole).Kill();
    whole->SetAlpha(1);
    tween::Of(veil).Kill();
    veil->SetAlpha(0);
    tween::Fade(veil, veilAlpha, state->DurationIn());
  } else if (shown == StateStatus::DidExit) {
    tween::Fade(whole, 0, state->DurationOut() - stays).Delay(stays);
  }
}
