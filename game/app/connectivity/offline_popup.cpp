/*
 * Opens and closes a cover with a scale and a fade, and runs a row of waiting dots while it is
 * open. Show prepares the dots before the panel becomes visible and pauses a running game. Hide
 * plays the closing first and switches everything off only when that has ended. The isShowing flag
 * keeps repeated calls from starting either twice.
 */
#include "game/app/connectivity/offline_popup.h"

#include "engine/ui/canvas.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/flow/state_game.h"

namespace Module::OfflineUI {

DESCRIBE(OfflinePopup, FIELDS(panel, canvas, images))

void OfflinePopup::OnCreate() {
  canvas->SetEnabled(false);
  SetActivePanel(false);
}

void OfflinePopup::SetActivePanel(bool on) { panel->SetActive(on); }

void OfflinePopup::FadeAll(float from, float to) {
  const auto all = GetNode()->Ensure<CanvasGroup>();
  tween::Of(all).Kill();
  all->SetAlpha(from);
  tween::Fade(all, to, 0.2f);
}

void OfflinePopup::Show() {
  if (isShowing) return;
  SetUpAnimationLoading();
  StartAnimationLoading();
  panel->SetLocalScale(Vec3::All(0.9f));
  SetActivePanel(true);
  canvas->SetEnabled(true);
  tween::Scale(panel, 1.0f, 0.2f).Ease(Ease::OutBack);
  FadeAll(0, 1);
  isShowing = true;
  const Ref<StateManager> navigator = StateManager::I();
  // The name alone isn't enough: the game state must also exist before it can be paused.
  if (Contains(navigator->CurrentStateName(), "Game") && navigator->StateGame) navigator->StateGame->OnPauseClicked();
}

void OfflinePopup::Hide() {
  if (!isShowing) return;
  // Stops an opening that still runs, so that two scales don't pull at the panel; the closing then
  // starts from full size.
  tween::Of(panel).Kill();
  panel->SetLocalScale({1, 1, 1});
  FadeAll(1, 0);
  tween::Scale(panel, 0.9f, 0.2f).Ease(Ease::InBack).OnComplete([this] {
    canvas->SetEnabled(false);
    StopAnimationLoading();
    SetActivePanel(false);
    isShowing = false;
  });
}

// ---------------------------------------------------------------- the dots

static void StopTweens(const Ref<Image>& dot) {
  // A dot is faded through its image and scaled through its node, so both are cleared.
  tween::Of(dot).Kill();
  tween::Of(dot->GetNode()).Kill();
}
static void Light(const Ref<Image>& dot, float strength) {
  StopTweens(dot);
  dot->SetAlpha(strength);
  dot->GetNode()->SetLocalScale(Vec3::All(strength));
}
static void FadeOut(const Ref<Image>& dot) {
  tween::Fade(dot, 0, 2).Ease(Ease::Linear);
  tween::Scale(dot, 0.5f, 2).Ease(Ease::Linear);
}

void OfflinePopup::SetUpAnimationLoading() {
  // Each dot starts a little weaker than the one before: 1, 0.95, 0.9 and so on.
  for (size_t i = 0; i < images.size(); i++) Light(images[i], 1 - 0.05f * static_cast<float>(i));
}

void OfflinePopup::StartAnimationLoading() {
  StopAnimationLoading();
  _routineAnimationLoading = StartRoutine(AnimateLoading());
}
void OfflinePopup::StopAnimationLoading() { _routineAnimationLoading.Stop(); }

Routine OfflinePopup::AnimateLoading() {
  for (const Ref<Image>& dot : images) {
    StopTweens(dot);
    FadeOut(dot);
  }
  // Each dot takes 2 seconds to fade and the light moves on every 0.1. With ten dots one is lit
  // again after a second, at half its alpha. An empty list ends the routine before the remainder
  // is taken.
  for (size_t next = 0; !images.empty(); next = (next + 1) % images.size()) {
    Light(images[next], 1);
    FadeOut(images[next]);
    co_await Seconds(0.1);
  }
}

}   // namespace Module::OfflineUI
