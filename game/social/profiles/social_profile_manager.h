#pragma once

#include "game/core/singletons.h"
#include "game/social/profiles/advance_user_info.h"

class ItemDonate;

// Profiles: reads those of others, writes the player's own, and knows which avatars and frames somebody may show.
class SocialProfileManager : public Component {
  COMPONENT(SocialProfileManager, Component)

 public:
  inline static Static<Ref<SocialProfileManager>> Instance;   // none outside of the main scene
  using Callback = Action<Document>;                          // the document, or one that is none

  static std::optional<AdvanceUserProfileInfo> Profile();   // the player's own, as last read
  static ValueMap Stats();                                  // or none
  static bool CanShowProfile();
  // Both wait until the player is signed in. No id: the player, the player's team.
  void GetUserProfile(const std::string& uid, Callback callback);
  void GetGuildInfo(const std::string& guildId, Callback callback);

  // Merges in. Without a name and a country nothing is written, and nobody called back.
  void UpdateProfile(const ValueMap& profileData, const Action<bool>& callback = nullptr);
  void UpdateLevel();
  void UpdateStats(const ValueMap& stats);

  // An entry is free by the catalogue or by an unlock that hasn't ended. The maps are profiles as other records carry them.
  static bool IsAvatarLocked(const std::string& avatarId, const std::optional<AdvanceUserProfileInfo>& profileInfo);
  static bool IsAvatarLocked(const ValueMap& profileInfo);
  static bool IsFrameLocked(const std::string& frameId, const std::optional<AdvanceUserProfileInfo>& profileInfo);
  static bool IsFrameLocked(const ValueMap& profileInfo);
  static std::string GetAvatarCode(const AdvanceUserInfo& userInfo);   // what may be shown; else "default"
  static std::string GetAvatarCode(const ValueMap& profileInfo);
  static std::string GetFrameCode(const AdvanceUserInfo& userInfo);
  static std::string GetFrameCode(const ValueMap& profileInfo);
  static bool IsUnlocked(const Value& expiry);   // of an unlock that is there

  // From now on; an unlock replaces the one before.
  static void UnlockAvatar(const std::string& code, double hours, bool isForever = false) { UnlockAvatars({code}, hours, isForever); }
  static void UnlockFrame(const std::string& code, double hours, bool isForever = false) { UnlockFrames({code}, hours, isForever); }
  static void UnlockAvatars(const List<std::string>& codes, double hours, bool isForever = false);
  static void UnlockFrames(const List<std::string>& codes, double hours, bool isForever = false);

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void OnDonate(Ref<ItemDonate> row, bool success);
  void TellStats();             // what the device has counted
  void OnKnown(bool success);   // unlocks what the player's level has earned
  std::string checkedFor;       // whose, and at which level

  Routine IGetUserProfile(std::string uid, Callback callback);
  Routine IGetGuildInfo(std::string guildId, Callback callback);
};
