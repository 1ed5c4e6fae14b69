#include "game/meta/space_mission/space_mission_sync_to_main.h"

#include "game/levels/level_rule.h"

DESCRIBE(SpaceMissionSyncToMain)

static const Registry<LevelRule>::Entry kSteps("space mission", {.OnWon = [](const LevelRule::Won&) { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(true); },
                                                                .OnLost = [] { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(false); }});
