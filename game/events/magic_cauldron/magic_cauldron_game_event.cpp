#include "game/events/magic_cauldron/magic_cauldron_game_event.h"

DESCRIBE(MagicCauldron::MagicCauldronGameEvent)
