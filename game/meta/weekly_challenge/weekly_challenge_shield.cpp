/*
 * Blocks or frees touches by switching whether nonDrawingGraphic takes them; without that graphic
 * nothing happens.
 */
#include "game/meta/weekly_challenge/weekly_challenge_shield.h"

#include "engine/ui/graphics/graphic.h"

DESCRIBE(WeeklyChallengeShield, FIELDS(nonDrawingGraphic))

void WeeklyChallengeShield::SetEnable(bool enabled) {
  if (nonDrawingGraphic) nonDrawingGraphic->SetTakesTouches(enabled);
}
