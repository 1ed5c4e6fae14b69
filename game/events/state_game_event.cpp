/*
 * Registers StateGameEvent with the engine, without fields of its own.
 */
#include "game/events/state_game_event.h"

DESCRIBE(StateGameEvent)
