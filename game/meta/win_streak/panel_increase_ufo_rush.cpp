/*
 * Opens a collapsed panel and moves the streak display from its level before the win to the one
 * after it. InitUI draws the old state from UFOData::BeforeLastWin; ShowPanel reads the new level,
 * logs the earned booster and grows the panel, and the end of that tween starts
 * PlayAnimationIncrease. InitUI has to run first, as it stores the full height that ShowPanel
 * opens to.
 */
#include "game/meta/win_streak/panel_increase_ufo_rush.h"

#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/meta/win_streak/ufo_progress.h"
#include "game/player/game_data.h"

namespace VormelLibs::UFO {

DESCRIBE(PanelIncreaseUFORush, FIELDS(_rtMain, _particle, _imageUFO, _imageLight, _ufoProgress, animCtrl, _spritesUFO, anchoredYPositions) INTERFACE)

void PanelIncreaseUFORush::InitUI(const ValueMap&) {
  // Measured only while it is still 0, since a later call may find the panel already squashed.
  if (panelMainHeight == 0) panelMainHeight = _rtMain->Size().y;
  willPlayAnimation = true;
  // A size tween left from an earlier showing would overwrite the height of 0 set next.
  tween::Of(_rtMain).Kill();
  _rtMain->SetSizeDelta({_rtMain->Size().x, 0});
  const int streak = UFOData::BeforeLastWin;
  Log::Info("ufoIndex: " + ToText(streak));
  _ufoProgress->ShowStreak(streak);
  _imageUFO->SetSprite(_spritesUFO.at(static_cast<size_t>(streak)));
  _imageLight->SetAlpha(streak < 1 ? 0 : 1);
  if (streak == 3) animCtrl->StartAnimation();
  if (_particle) _particle->SetActive(false);
}

void PanelIncreaseUFORush::ShowPanel(const ValueMap&) {
  if (UFOData::BeforeLastWin == 3) willPlayAnimation = false;
  const int streak = UFOData::GetUFOLevel();
  GameEventLog::TrackResourceEarn("booster", Format("ufo_{0}", streak), 1, "UFO", GameData::GetCurrentLevel() + 1);
  tween::Size(_rtMain, {_rtMain->Size().x, panelMainHeight}, 0.3f).Ease(Ease::OutBack).OnComplete([=, this] { PlayAnimationIncrease(streak); });
}

void PanelIncreaseUFORush::PlayAnimationIncrease(int streak) {
  if (!willPlayAnimation) return;   // at the top it only opens
  const size_t step = static_cast<size_t>(std::clamp(streak, 0, 3));
  Log::Info("ufoIndex: " + ToText(streak));
  // The max before the subtraction keeps step 0 from wrapping around in size_t. Steps 0 and 1 give
  // entry 0, step 2 gives entry 1 and step 3 gives entry 3.
  tween::MoveAnchored(animCtrl, anchoredYPositions.at(step == 3 ? 3 : std::max<size_t>(step, 1) - 1), 0.2f).Delay(0.05f);
  _ufoProgress->DoAnimFillAmount(streak, 0.25f, 0.3f).OnComplete([=, this] { _ufoProgress->SetText(streak); });
  if (_particle) {
    _particle->SetActive(false);
    _particle->SetActive(true);
  }
  // The new sprite and place are set in the loop callback, so the old saucer is still seen during
  // the delay and the first pass of the scaling.
  tween::Scale(animCtrl, 1.3f, 0.15f).Delay(0.25f).Loops(2, LoopKind::Yoyo).OnLoop([=, this] {
    tween::Fade(_imageLight, 0.6f, 0.1f);
    animCtrl->GetNode()->SetAnchoredPosition({anchoredYPositions.at(step).x, 0});
    _imageUFO->SetSprite(_spritesUFO.at(step));
    animCtrl->StartAnimation();
  });
}

void PanelIncreaseUFORush::HidePanel(const ValueMap&) { animCtrl->StopAnimation(); }

}   // namespace VormelLibs::UFO
