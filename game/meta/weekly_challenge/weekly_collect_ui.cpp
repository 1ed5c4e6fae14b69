#include "game/meta/weekly_challenge/weekly_collect_ui.h"

DESCRIBE(WeeklyCollectUI)
