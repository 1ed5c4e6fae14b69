#pragma once

#include "game/core/singletons.h"
#include "game/social/teams/guild_info_advance.h"

// The team screens. There are none yet, and nobody makes this.
class SocialGuildManager : public SceneSingleton<SocialGuildManager> {
  COMPONENT(SocialGuildManager, Component)

 public:
  static void ShowGuild() {}
  float SumScores(bool includeMe) const;   // the levels of all members

  Shared<GuildInfoAdvance> GuildInfo;   // the player's own, as last loaded; or none
};
