#include "game/social/leaderboards/leaderboard_manager.h"

DESCRIBE(LeaderboardManager)
