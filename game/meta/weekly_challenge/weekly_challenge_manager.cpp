#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

#include "game/levels/level_rule.h"

DESCRIBE(StateWeeklyOffer, FIELDS(rewardData))
DESCRIBE(WeeklyObject)
DESCRIBE(WeeklyChallengeManager, FIELDS(popupWeeklyOffer))

static const Registry<LevelRule>::Entry kLevels("weekly challenge", {.OnStart = [] {
                                                                       if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnStartLevel();
                                                                     },
                                                                     .OnWon = [](const LevelRule::Won&) {
                                                                       if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnCompleteLevel();
                                                                     }});
