#include "game/levels/level_rule.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"

// A won level counts one point in the season; home pushes what was gathered.
static const Registry<LevelRule>::Entry season("season", {.OnWon = [](const LevelRule::Won&) {
                                                 if (const auto& boards = *SocialLeaderboardManager::Instance)
                                                   boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 1);
                                               }});
