#pragma once

#include "game/core/singletons.h"

// Services that the backend has but this game doesn't use yet.

using DynamicLinkResponse = Event<ValueMap>;

class ShareManager : public SceneSingleton<ShareManager> {
  COMPONENT(ShareManager, Component)

 public:
  void Init() {}
  void OnDynamicLink(const Value& /*sender*/, const ValueMap& /*response*/) {}
  void GenerateLink(const Action<std::string>& /*callback*/) {}
};

class FriendManager : public SceneSingleton<FriendManager> {
  COMPONENT(FriendManager, Component)

 public:
  void GetList() {}
  void SendInvitation(const std::string& /*userId*/) {}
  void ReplyInvitation(const std::string& /*invitationId*/) {}
  void RemoveFriend(const std::string& /*userId*/) {}
};

class RealtimeDatabaseManager : public Component {
  COMPONENT(RealtimeDatabaseManager, Component)
};
