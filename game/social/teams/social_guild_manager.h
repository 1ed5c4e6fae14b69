#pragma once

#include "game/core/singletons.h"
#include "game/social/teams/guild_info_advance.h"

// The team screens. There are none yet, and nobody makes this.
class SocialGuildManager : public SceneSingleton<SocialGuildManager> {
  COMPONENT(SocialGuildManager, Component)

 public:
  static void ShowGuild() {}
  void GetGuildInfo(const Action<bool, Shared<GuildInfoAdvance>>& callback) { callback(false, nullptr); }   // the player's own, loaded when need be
  void GetGuildInfo(const std::string& /*guildId*/) {}                                                      // opens any team's popup
  float SumScores(bool includeMe) const;                                                                    // the levels of all members
  bool IsAdmin() const { return false; }
  ValueMap GetMemberMoreInfo(const std::string& /*uid*/) const { return nullptr; }
  void AddHelp() {}   // the player helped a teammate
  // Posts a gift in the team's chat that each teammate may claim once.
  void SendTeamOfferMessage(const std::string& /*key*/, const Action<bool>& callback) {
    if (callback) callback(false);
  }

  Shared<GuildInfoAdvance> GuildInfo;   // the player's own, as last loaded; or none
};
