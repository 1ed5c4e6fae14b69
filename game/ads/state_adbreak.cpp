#include "game/ads/state_adbreak.h"

DESCRIBE(StateAdbreak)
