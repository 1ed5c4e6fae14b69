/*
 * Fades out the background on leaving, then exits with animation, whatever the caller asked.
 */
#include "game/events/state_game_event_system.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

DESCRIBE(StateGameEventSystem)

void StateGameEventSystem::OnExit(bool) {
  if (background) tween::Fade(background, 0, DurationOut());
  GameState::OnExit(true);
}
