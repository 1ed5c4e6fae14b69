/*
 * Applies DESCRIBE to ItemPlayerGuildManager; no methods are defined here.
 */
#include "game/social/item_player_guild_manager.h"

DESCRIBE(ItemPlayerGuildManager)
