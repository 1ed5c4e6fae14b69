#pragma once

#include "game/core/singletons.h"
#include "game/social/profiles/advance_user_info.h"
#include "services/documents/documents.h"

// Reads players for the profile screens, keeps the player's own profile, and knows which avatars and frames are unlocked.
class SocialProfileManager : public Component {
  COMPONENT(SocialProfileManager, Component)

 public:
  inline static Static<Ref<SocialProfileManager>> Instance;

  static Shared<AdvanceUserProfileInfo> Profile() { return nullptr; }   // the player's own, or none
  static ValueMap Stats() { return nullptr; }
  bool CanShowProfile() const { return false; }
  // Both wait until the player is signed in, and answer none when there is nothing to read. "" is the player, or the player's team.
  void GetUserProfile(const std::string& /*uid*/, Action<Document> /*callback*/) {}
  void GetGuildInfo(const std::string& /*guildId*/, Action<Document> /*callback*/) {}

  void UpdateProfile(const ValueMap& /*profileData*/, Action<bool> /*callback*/ = nullptr) {}   // merges it in
  void UpdateLevel() {}
  void UpdateStats(const ValueMap& /*stats*/) {}

  // Of a player's document, or of the profile map that boards, teams and chats keep a copy of.
  static std::string GetAvatarCode(Shared<AdvanceUserInfo> /*user*/) { return "default"; }
  static std::string GetAvatarCode(const ValueMap& /*profileInfo*/) { return "default"; }
  static std::string GetFrameCode(Shared<AdvanceUserInfo> /*user*/) { return "default"; }
  static std::string GetFrameCode(const ValueMap& /*profileInfo*/) { return "default"; }

 protected:
  void OnCreate() override;
};
