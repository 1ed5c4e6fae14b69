#include "game/app/state_setting.h"

DESCRIBE(StateSetting)
