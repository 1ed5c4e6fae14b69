/*
 * Applies DESCRIBE to GuildMessageManager; no methods are defined here.
 */
#include "game/social/guild_message_manager.h"

DESCRIBE(GuildMessageManager)
