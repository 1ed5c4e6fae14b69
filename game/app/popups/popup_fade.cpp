#include "game/app/popups/popup_fade.h"

#include "engine/time/animator.h"
#include "engine/ui/tweens.h"

DESCRIBE(PopupFade, FIELDS(veil, stays, bringsContents) NEEDS(CanvasGroup))

void PopupFade::OnCreate() {
  whole = Get<CanvasGroup>();
  veilAlpha = veil->Alpha();
}

// What the panel holds springs up piece by piece. What moves by itself is left alone.
void PopupFade::BringContents() {
  const Ref<Node> panel = GetNode()->TryFind("Panel");
  if (!panel || !bringsContents) return;
  float delay = 0.06f;
  for (const Ref<Node>& piece : panel->Children()) {
    static const std::set<std::string> kFrame = {"Shadow", "Panel", "Ribbon", "Close"};
    if (!piece->IsActive() || kFrame.contains(piece->Name()) || piece->TryGet<Animator>() || tween::Of(piece).Any()) continue;
    const Vec3 rest = piece->LocalScale();
    piece->SetLocalScale(rest * 0.8f);
    tween::Scale(piece, rest, 0.2f).Ease(Ease::OutBack).Delay(delay);
    delay = std::min(delay + 0.03f, 0.18f);
  }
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
    BringContents();
  } else if (shown == StateStatus::DidExit) {
    tween::Fade(whole, 0, state->DurationOut() - stays).Delay(stays);
  }
}
