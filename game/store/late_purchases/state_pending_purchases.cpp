/*
 * Shows and fades the popup of late purchases; on entering, ShouldShowWithoutAnim decides about
 * animation and sound, not the caller's flag.
 */
#include "game/store/late_purchases/state_pending_purchases.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(StatePendingPurchases, OPERATIONS(OnCloseClicked))

void StatePendingPurchases::OnEnter(bool) {
  GameState::OnEnter(!ShouldShowWithoutAnim);
  if (!ShouldShowWithoutAnim) AudioSystem::playEffect("Achievement 2");
  // OnExit fades to 0, so each opening has to restore it.
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
}

void StatePendingPurchases::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
}

void StatePendingPurchases::OnCloseClicked() { Close(); }
