/*
 * Describes the fields of the social settings and loads the asset that ties them together.
 */
#include "game/social/ss_setting.h"

#include "engine/scene/assets.h"

DESCRIBE(SSLeaderboardSetting, FIELDS(LevelToShowLeaderboard))
DESCRIBE(SSGuildSetting, FIELDS(LevelToShowGuild))
DESCRIBE(SSSetting, FIELDS(LoginSetting, LeaderboardSetting, GuildSetting))

Shared<SSSetting> SSSetting::I() { return Assets::Load<SSSetting>("SocialServices/SSSetting"); }
