/*
 * Ties each sign-in type to its field in the player's document and to its Firebase provider id,
 * and names the store entries for the last login.
 */
#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

struct SignInConst {
  using Names = std::vector<std::pair<SignInType, std::string>>;
  inline static const Names SignInUserKeys = {   // the fields of a player's document
      {SignInType::Anonymous, "anonymousUserId"}, {SignInType::Guest, "guestUserId"},           {SignInType::Facebook, "facebookUserId"},
      {SignInType::Apple, "appleUserId"},         {SignInType::GameCenter, "gamecenterUserId"}, {SignInType::Google, "googleUserId"}};
  // Anonymous and Guest are left out because they have no provider, and callers read the missing
  // entry that way. A type added here also needs an entry in SignInUserKeys, which is dereferenced
  // for each one.
  inline static const Names SignInProviderKeys = {{SignInType::Facebook, "facebook.com"},
                                                  {SignInType::Apple, "apple.com"},
                                                  {SignInType::GameCenter, "gc.apple.com"},
                                                  {SignInType::Google, "google.com"}};
  static constexpr const char *PLAYER_PREFS_PREFIX = "SocialServices_", *PLAYER_PREFS_LAST_SIGN_IN_KEY = "LastSignInType",
                              *PLAYER_PREFS_LAST_FIREBASE_USER_ID = "LastFirebaseUserId";

  // The pointer leads into the list itself, so don't pass a temporary list.
  static const std::string* Find(const Names& names, SignInType type) {
    for (const auto& [known, name] : names)
      if (known == type) return &name;
    return nullptr;
  }
  static ValueMap ConvertToSignInType(const std::string& text);   // {"success": ..., "data": the type's number}
};
