#pragma once

#include "engine/base/enum.h"

// The kinds of rows that the team's lists are made of.
ENUM(GuildItemType, AskCoin, AskLive, Guild, Loading, MemberGuild, MeChat, TheirChat, Notification, Badge)
