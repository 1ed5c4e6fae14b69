/*
 * Prepares the progress bar in its empty state and leaves entering and exiting to GameState.
 */
#include "game/levels/state_new_pack_progress.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

DESCRIBE(StateNewPackProgress, FIELDS(ProgressParent, ProgressCvg, ProgressImage, ProgressText))

void StateNewPackProgress::OnCreate() {
  // Zero width is the empty bar; the parent node may be absent.
  if (ProgressParent) ProgressParent->SetSizeDelta({0, 10});
}

void StateNewPackProgress::OnEnter(bool isAnim) { GameState::OnEnter(isAnim); }
void StateNewPackProgress::OnExit(bool isAnim) { GameState::OnExit(isAnim); }
