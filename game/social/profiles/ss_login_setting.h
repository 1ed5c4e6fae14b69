#pragma once

#include "engine/base/base.h"

struct SSCountry {
  std::string Code, Name;   // two letters, or "OTH" for other regions
  RECORD(SSCountry)

  static bool IsContainsCode(const std::string& code);   // whether players may choose it
};

// An avatar or a frame that a player may choose.
struct SSProfileLocked {
  bool DefaultLocked = false;   // until the player unlocks it
  std::string ToolTipMsg;       // how
  RECORD(SSProfileLocked)
};
struct SSProfileData {
  SSProfileLocked Lock;
  std::string Code, Name;
  RECORD(SSProfileData)
};
struct SSAvatar : SSProfileData {
  static constexpr const char *DEFAULT_CODE = "default", *FACEBOOK_CODE = "facebook", *FACEBOOK_LOGIN_CODE = "facebook_login";
  bool IsFacebook() const { return Code == FACEBOOK_CODE; }              // the player's own picture there
  bool IsFacebookLogin() const { return Code == FACEBOOK_LOGIN_CODE; }   // what invites to sign in there
  static void CleanFacebookIconCache() {}                                // nothing shows avatars yet
  RECORD(SSAvatar)
};
struct SSFrame : SSProfileData {
  RECORD(SSFrame)
};

// A key of a player's public profile, and which records take a copy along.
struct SSProfileField {
  std::string Field;
  bool SyncWithLeaderboard = true, SyncWithGuildMemberInfo = true, SyncWithChatMessage = true;
  RECORD(SSProfileField)
};

// The asset "SocialServices/SSLogin".
struct SSLoginSetting {
  bool ForceSignInProvider = false;   // before a profile can be set up
  int DisplayNameLimit = 50;          // in UTF-16 units
  List<SSCountry> Countries;
  List<SSAvatar> Avatars;
  List<SSFrame> Frames;
  List<SSProfileField> CustomProfileFields;
  RECORD(SSLoginSetting)

  static Shared<SSLoginSetting> I();   // the defaults when the asset is missing
};
