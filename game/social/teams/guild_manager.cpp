#include "game/social/teams/guild_manager.h"

DESCRIBE(GuildManager)
