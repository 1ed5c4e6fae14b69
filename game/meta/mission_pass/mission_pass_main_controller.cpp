#include "game/meta/mission_pass/mission_pass_main_controller.h"

DESCRIBE(MissionPassManager)
DESCRIBE(MissionPassMainController)
