#include "game/flow/state_time_up.h"

DESCRIBE(StateTimeUp)
