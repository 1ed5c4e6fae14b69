#pragma once

#include "game/core/singletons.h"
#include "game/online/cloud_function_manager.h"
#include "services/documents/documents.h"

// What becomes of the requests to the teams in the cloud: whether it failed, why, and the answer.
struct GuildListener {
  using Event = Static<Signal<bool, std::string, Value>>;
  inline static Event OnCreate, OnLoadList, OnLoadListWithPriority, OnLoadMembers, OnLoadApplications, OnSendApplication, OnAcceptApplication,
      OnDenyApplication, OnLoadInvitations, OnSendInvitation, OnAcceptInvitation, OnDenyInvitation, OnUpdateMemberRole, OnUpdateMemberInfo,
      OnUpdateInfo, OnUpdateSharedData, OnKickMember, OnLeave;
};

// The way to the teams in the cloud. The game doesn't ask for them yet.
class GuildManager : public Component {
  COMPONENT(GuildManager, Component)

 public:
  inline static Static<Ref<GuildManager>> instance;

  // Anybody's team; "" is the player's own. Answers whether it failed, and the team's document.
  void LoadInfo(const std::string& /*guildId*/, const Action<bool, Document>& callback) {
    if (callback) callback(true, Document());
  }

  Shared<CachingManager> Caching = New<CachingManager>();

 protected:
  void OnCreate() override { instance = this; }
};
