#include "game/social/chat/chat_manager.h"

DESCRIBE(ChatManager)
