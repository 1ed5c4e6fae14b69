#include "game/social/chat/guild_message_manager.h"

DESCRIBE(GuildMessageManager)
