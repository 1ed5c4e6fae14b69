#pragma once

#include "engine/base/base.h"

// The rows of teams and their chat, each with a template in the team settings.
ENUM(GuildItemType, AskCoin, AskLive, Guild, Loading, MemberGuild, MeChat, TheirChat, Notification, Badge)
