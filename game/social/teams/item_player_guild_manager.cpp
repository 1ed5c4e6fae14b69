#include "game/social/teams/item_player_guild_manager.h"

DESCRIBE(ItemPlayerGuildManager)
