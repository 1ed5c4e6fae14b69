#pragma once

#include "engine/base/base.h"

struct SSCountry {
  std::string Code, Name;   // two letters, or "OTH" for other regions
  RECORD(SSCountry)

  static bool IsContainsCode(const std::string& code);   // whether players may choose it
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
  List<SSProfileField> CustomProfileFields;
  RECORD(SSLoginSetting)

  static Shared<SSLoginSetting> I();   // the defaults when the asset is missing
};
