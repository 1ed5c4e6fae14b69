/*
 * Runs two panels about losing the streak: one ends it, the other only warns. PanelLostUFORush
 * draws the old streak in InitUI; ShowPanel then resets the stored level and, once the panel is
 * open, animates down to 0. InitUI must therefore come before ShowPanel, or it would find only 0
 * to draw. PanelLoseUFORush changes no stored data and stays closed without a streak.
 */
#include "game/meta/win_streak/panel_lost_ufo_rush.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/meta/win_streak/ufo_progress.h"

namespace VormelLibs::UFO {

DESCRIBE(PanelLostUFORush, FIELDS(_rtMain, _particle, _imageUFO, _ufoProgress, _spritesUFO, anchoredYPositions) INTERFACE)
DESCRIBE(PanelLoseUFORush, FIELDS(_rtMain, _imageUFO, _textDescription, _spritesUFO) INTERFACE)

// ---------------------------------------------------------------- lost

void PanelLostUFORush::InitUI(const ValueMap&) {
  const int streak = UFOData::GetUFOLevel();
  _rtMain->SetSizeDelta({1600, 0});
  if (_particle) _particle->SetActive(false);
  _ufoProgress->ShowStreak(streak);
  _imageUFO->SetSprite(_spritesUFO.at(static_cast<size_t>(streak)));
}

void PanelLostUFORush::ShowPanel(const ValueMap&) {
  // Has to be read before the reset on the next line; afterwards the level is 0 and the saucer
  // would not animate.
  _willPlayAnimDecreaseUfo = UFOData::GetUFOLevel() > 0;
  UFOData::ResetUFOLevel();
  tween::Size(_rtMain, {1600, _panelMainHeight}, 0.3f).Ease(Ease::OutBack).OnComplete([this] { PlayAnimationDecrease(); });
}

void PanelLostUFORush::PlayAnimationDecrease() {
  _ufoProgress->DoAnimFillAmount(0, 0.5f, 0.3f).OnComplete([this] { _ufoProgress->SetText(0); });
  // Without a streak the bar still gets its tween to 0, but saucer and particles are left alone.
  if (!_willPlayAnimDecreaseUfo) return;
  if (_particle) _particle->SetActive(true);
  tween::Scale(_imageUFO, 1.1f, 0.15f).Delay(0.5f).Loops(2, LoopKind::Yoyo).OnLoop([this] {
    _imageUFO->GetNode()->SetAnchoredPosition(anchoredYPositions.at(0));
    tween::MoveAnchoredAlong(_imageUFO, tween::Axis::Y, 0, 0.2f).Delay(0.05f);
    _imageUFO->SetSprite(_spritesUFO.at(0));
  });
}

// ---------------------------------------------------------------- to be lost

void PanelLoseUFORush::OnStart() {
  // Stored before InitUI sets the height to 0, because ShowPanel opens to this value.
  panelMainHeight = _rtMain->Size().y;
  InitUI();
}
void PanelLoseUFORush::InitUI(const ValueMap&) { _rtMain->SetSizeDelta({_rtMain->Size().x, 0}); }

void PanelLoseUFORush::ShowPanel(const ValueMap&) {
  const int streak = UFOData::GetUFOLevel();
  if (streak < 1) return;
  tween::Size(_rtMain, {_rtMain->Size().x, panelMainHeight}, 0.3f).Ease(Ease::OutBack);
  _textDescription->SetText(ReplaceAll(UFOConstant::TextLoseTemplate, "[X]", ToText(streak)));
  // Streak 3 uses entry 2; the early return above keeps the index from falling below 0.
  _imageUFO->SetSprite(_spritesUFO.at(static_cast<size_t>(streak - 1)));
}

}   // namespace VormelLibs::UFO
