#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(StageManager)
DESCRIBE(SpaceMissionManager, FIELDS(stageManager))
