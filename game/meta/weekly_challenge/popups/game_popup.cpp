/*
 * Opens and closes a popup by switching its canvas on and off, with a fade and a scale in between.
 * Init turns the canvas off and remembers the panel's anchors. Open turns it on, raises the screen
 * cover and calls the virtual OnEnter, and an animated OnExit lowers the cover and plays the way
 * out. The canvas's enabled flag is the open state, so IsOpen stays true until the closing scale
 * completes.
 */
#include "game/meta/weekly_challenge/popups/game_popup.h"

#include "engine/time/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"

DESCRIBE(GamePopup, FIELDS(moveablePanel, background, canvasGroup, durationIn, durationOut) NEEDS(::Canvas, GraphicRaycaster, CanvasGroup))

void GamePopup::Init() {
  _canvas = Get<::Canvas>();
  _canvas->SetEnabled(false);
  _anchorMin = moveablePanel->Anchors().min;
  _anchorMax = moveablePanel->Anchors().max;
}

void GamePopup::Open() {
  GetNode()->SetAsLast();   // above home, and above the shop
  _canvas->SetEnabled(true);
  ScreenCover::Show(this);
  for (const auto& animator : GetNode()->AllBelow<Animator>()) animator->Rebind();   // each time it opens anew
  OnEnter(true);
}
bool GamePopup::IsOpen() const { return _canvas && _canvas->IsEnabled(); }

// Blocks touches at once and frees them by a delayed call. With the default duration of 0.4 the
// block lasts 0.6 seconds, a little longer than the animation.
void GamePopup::PreventTouch(float seconds) {
  const Action<bool>& host = *WeeklyChallengeActionImplement::OnTogglePreventTouch;
  host(true);
  tween::Call(seconds, [] { (*WeeklyChallengeActionImplement::OnTogglePreventTouch)(false); });
}

void GamePopup::OnEnter(bool isAnim) {
  if (!isAnim) return RestoreAnchors();
  PreventTouch(durationIn + 0.2f);
  if (background) background->SetAlpha(0.98f);
  canvasGroup->SetAlpha(0);
  tween::Fade(canvasGroup, 1, durationIn);
  ScaleIn();
}
void GamePopup::ScaleIn() {
  // A scale still running on the panel is dropped first, or two tweens would set the same value.
  tween::Of(moveablePanel).Kill();
  moveablePanel->SetLocalScale(Vec3::All(0.9f));
  tween::Scale(moveablePanel, 1.0f, durationIn);
}

void GamePopup::OnExit(bool isAnim) {
  if (!isAnim) return RestoreAnchors();
  ScreenCover::Hide(this);   // first: what else is due may open when it has gone
  PreventTouch(durationOut + 0.2f);
  tween::Of(moveablePanel).Kill();
  tween::Scale(moveablePanel, 0.9f, durationOut).OnComplete([this] { _canvas->SetEnabled(false); });
  tween::Fade(canvasGroup, 0, durationOut);
}
void GamePopup::RestoreAnchors() { moveablePanel->SetAnchors(_anchorMin, _anchorMax); }

void GamePopup::CheckAutoShow() {
  Later(durationOut, [] {
    // The flag and its time are set before OnAppear, so home already finds them up to date.
    AutoShowPopupHandler::SetSkipWeeklyChallenge(true);
    AutoShowPopupHandler::UpdateLastTimeSkipWeeklyChallenge();
    if (const auto home = StateManager::I()->FindStateByName("Home"); home && home->IsShown()) home->OnAppear();   // the shop opens over levels, too
  });
}
