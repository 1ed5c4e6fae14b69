/*
 * Describes the event records, which list no fields, and BoolVariable with its Value.
 */
#include "game/meta/weekly_challenge/event_assets.h"

#include "game/meta/weekly_challenge/config/weekly_reward.h"

DESCRIBE(PlainGameEvent)
DESCRIBE(IntGameEvent)
DESCRIBE(BoolGameEvent)
DESCRIBE(WeeklyRewardGameEvent)
DESCRIBE(BoolVariable, FIELDS(Value))
