/*
 * Describes the home screen's component to the engine, with no fields listed.
 */
#include "game/app/home/state_home.h"

DESCRIBE(StateHome)
