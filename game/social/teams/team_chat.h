#pragma once

#include "game/social/teams/guild_info_advance.h"

// What the team screens need of the team's chat, which registers itself here.
struct ITeamChat {
  inline static Static<Ref<ITeamChat>> Instance;   // or none

  virtual ~ITeamChat() = default;
  virtual void SetUpChat() = 0;   // for the player's team; may be called again
  virtual void Connected() = 0;
  virtual void Disconnected() = 0;
  virtual void ClearAll() = 0;          // all rows
  virtual void SetLastTimeSeen() = 0;   // now
  virtual void Refresh() = 0;           // the chat is opened
  virtual void UpdateUI(const Shared<GuildInfoAdvance>& team) = 0;
  virtual void SendNotification(bool hasJoined) = 0;   // or left
  virtual void SendPublicTeamOfferMessage(const std::string& key, const Action<bool>& callback) = 0;

  template <class F>
  static void Tell(F call) {
    if (const Ref<ITeamChat> chat = *Instance) call(*chat);
  }
};
