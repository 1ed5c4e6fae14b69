#pragma once

#include "game/core/singletons.h"
#include "game/online/backend/cloud_function_manager.h"
#include "game/online/backend/firestore_manager.h"

// What becomes of the requests to the teams in the cloud: whether it failed, why, and the answer.
struct GuildListener {
  using Event = Static<Signal<bool, std::string, Value>>;
  inline static Event OnCreate, OnLoadList, OnLoadListWithPriority, OnLoadMembers, OnLoadApplications, OnSendApplication, OnAcceptApplication,
      OnDenyApplication, OnLoadInvitations, OnSendInvitation, OnAcceptInvitation, OnDenyInvitation, OnUpdateMemberRole, OnUpdateMemberInfo,
      OnUpdateInfo, OnUpdateSharedData, OnKickMember, OnLeave;
  static void RemoveAllListeners();
};

// The way to the teams in the cloud. Documents are read, and kept for a minute; whatever changes a team is a function that runs there.
class GuildManager : public Component {
  COMPONENT(GuildManager, Component)

 public:
  inline static Static<Ref<GuildManager>> instance;
  Shared<CachingManager> Caching = New<CachingManager>();   // to be cleared whenever a team has changed

  static void HasGuild(const Action<bool>& callback);
  // Teams whose field is at or behind the value, in its order: a List<Document>.
  void Search(const std::string& field, const Value& value, int limit, const Action<bool, std::string, Value>& callback);
  // Anybody's team; "" is the player's own. Answers whether it failed, and the team's document.
  void LoadInfo(const std::string& guildId, const Action<bool, Document>& callback);
  void LoadGuildList(int limit, const FirestoreQueryParameters& queryParameters, const Document& startAfter = {});
  void LoadMembers(const std::string& guildId, int limit);   // their documents; below 0: all
  void LoadApplications();
  void LoadInvitations();

  void Create(const ValueMap& info);
  void UpdateInfo(const ValueMap& info);
  void UpdateMemberInfo(const ValueMap& info);
  void UpdateMemberRole(const std::string& memberId, const std::string& role);
  void UpdateSharedData(const ValueMap& data);
  void SendApplication(const std::string& guildId, const ValueMap& customFields = nullptr);
  void ReplyApplication(const std::string& memberId, bool isAccept);
  void SendInvitation(const std::string& uid, const ValueMap& customFields = nullptr);
  void ReplyInvitation(const std::string& guildId, bool isAccept, const ValueMap& customFields = nullptr);
  void KickMember(const std::string& memberId, bool addToBlackList);
  void Leave();

 protected:
  void OnCreate() override { instance = this; }

 private:
  using Event = GuildListener::Event;
  void Call(const char* function, const ValueMap& parameters, Event& heard);
  void Load(const std::string& key, const char* failure, const char* collection, const FirestoreQueryParameters& steps, Event& heard);
};
