#include "game/meta/space_mission/space_mission_sync_to_main.h"

DESCRIBE(SpaceMissionSyncToMain)
