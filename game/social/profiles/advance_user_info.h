#pragma once

#include "engine/base/base.h"

// Another player's document in the cloud, as the profile screens read it.
struct AdvanceUserProfileInfo {
  Value joinedTime;
  int level = 0;   // as players count; 0 is unknown
  std::string avatar, frame;
  ValueMap unlockedFrames = nullptr, unlockedAvatars = nullptr, stats = nullptr;   // unlocks: until when in Unix seconds, none for ever
  RECORD(AdvanceUserProfileInfo)
};

struct AdvanceUserInfo {
  std::string id;   // of the document
  std::string firebaseUserId, anonymousUserId, guestUserId, facebookUserId, appleUserId, gamecenterUserId, country, displayName, guild;
  Shared<AdvanceUserProfileInfo> profile;   // or none
  RECORD(AdvanceUserInfo)
};
