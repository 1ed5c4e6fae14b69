/*
 * Compares the status of the GameState beside it with the last one seen, once a frame, and starts
 * fades when it changes. The whole group is faded for opening, covering and closing, while the
 * veil, if set, gets a fade of its own on opening. As long as the status rests at DidEnter, it
 * also watches whether another popup lies above.
 */
#include "game/app/popups/popup_fade.h"

#include "engine/time/animator.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"

DESCRIBE(PopupFade, FIELDS(veil, stays, bringsContents) NEEDS(CanvasGroup))

void PopupFade::OnCreate() {
  whole = Get<CanvasGroup>();
  // Kept before a fade can change it, as the value later openings lead back to.
  if (veil) veilAlpha = veil->Alpha();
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
    // Pieces start after 0.06, 0.09, 0.12 and 0.15 s, and from the fifth on after 0.18 s, so a
    // long list doesn't drag.
    delay = std::min(delay + 0.03f, 0.18f);
  }
}

void PopupFade::Fade(float alpha, float seconds, Ease ease) {
  fade.Kill();
  fade = tween::Fade(whole, alpha, seconds).Ease(ease);
}

void PopupFade::OnLateUpdate() {
  constexpr float kCome = 0.12f, kCover = 0.3f;
  const Ref<GameState> state = Get<GameState>();
  // The exchange stores the new status and gives back the old one; if they are equal, only
  // covering is left to check.
  if (std::exchange(shown, state->Status()) == state->Status()) {
    const bool fillsScreen = !veil || veilAlpha == 1;   // what opens above is seen before it
    if (shown != StateStatus::DidEnter || fillsScreen || !StateManager::IsInstanceValid()) return;
    const bool isCovered = StateManager::I()->IsCovered(state);
    // Acts on the change alone: a fade begun anew every frame would never get anywhere.
    if (std::exchange(covered, isCovered) != isCovered)
      isCovered ? Fade(0, kCover, Ease::InQuad) : Fade(1, kCover);   // it stays dark between the two veils
  } else if (shown == StateStatus::DidEnter) {
    covered = false;
    tween::Of(whole).Kill();
    whole->SetAlpha(0);
    Fade(1, kCome);
    if (veil) {
      tween::Of(veil).Kill();
      veil->SetAlpha(0);
      tween::Fade(veil, veilAlpha, state->DurationIn());
    }
    BringContents();
  } else if (shown == StateStatus::DidExit) {
    // With its own fade ended, a tween still found on the group is someone else's, and the closing
    // is left to that.
    fade.Kill();
    if (!tween::Of(whole).Any()) tween::Fade(whole, 0, state->DurationOut() - stays).Delay(stays);   // unless the popup does it
  }
}
