#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(StateWeeklyOffer, FIELDS(rewardData))
DESCRIBE(WeeklyObject)
DESCRIBE(WeeklyChallengeManager, FIELDS(popupWeeklyOffer))
