#include "game/devtools/cheat_manager.h"

DESCRIBE(CheatManager, FIELDS(objectCount))
