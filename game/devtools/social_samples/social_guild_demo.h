#pragma once

#include "game/online/backend/firestore_manager.h"

class InputField;

// A tab of the social samples: teams, from founding one to leaving it. While it is shown it is the only one who hears of teams.
class SocialGuildDemo : public Component {
  COMPONENT(SocialGuildDemo, Component)

 public:
  void SearchGuild(std::string) { Test(); }
  void Test();   // logs who has come to level 100
  void CreateGuild();
  void LoadGuildList();
  void GetGuildInfo(std::string guildId);
  void LoadGuildInfo();   // the player's own
  void LoadGuildMembers();
  void LoadGuildApplications();
  void ApplyToGuild(std::string guildId);
  void UpdateGuildInfo();
  void UpdateRole(std::string memberId, std::string role);
  void UpdateMemberInfo();
  void KickMember(std::string memberId);
  void LeaveGuild();

 protected:
  void OnEnable() override;

 private:
  void ReloadUser();
  void CheckToShowUI();
  void DrawGuilds(const List<Document>& guilds);
  void DrawMembers();
  void DrawApplications(const List<Document>& applications);

  Ref<Node> unjoinUi, joinedUi;
  Ref<InputField> createNameField, createDescriptionField, updateNameField, updateDescriptionField;
  Ref<Node> guildItem, guildListContent, memberItem, memberList, memberListContent, applicationItem, applicationList, applicationListContent;
  Document _guildInfo;       // the player's team, once loaded
  List<Document> _members;   // the user documents of who is in it
};
