#pragma once

#include "game/social/profiles/ss_login_setting.h"
#include "services/documents/documents.h"

// What others see of a player: the map "profile" of the document.
struct AdvanceUserProfileInfo {
  DateTime joinedTime;   // universal
  int level = 0;         // as players count; 0: not known
  std::string avatar, frame;
  ValueMap unlockedFrames{nullptr}, unlockedAvatars{nullptr};   // until when, in Unix seconds, by code; a value of none is for good
  ValueMap stats{nullptr};
};

// A player's document.
struct AdvanceUserInfo {
  std::string id, firebaseUserId, anonymousUserId, guestUserId, facebookUserId, appleUserId, gamecenterUserId, country, displayName, guild;
  std::optional<AdvanceUserProfileInfo> profile;

  static AdvanceUserInfo Of(const Document& snapshot);
};
