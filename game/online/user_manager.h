#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

// The player's document in the cloud. While there are no accounts nobody has
// one.
class UserManager {
 public:
  inline static Static<ValueMap> CurrentUser{nullptr};   // its fields; none while signed out

  static void LoadUser(const Action<bool, bool>& callback) { callback(false, false); }   // (read, there is one)
  static void UpdateProfile(const ValueMap& fields, const Action<bool>& callback = nullptr);
  static void GetUserInfo(SignInType, const std::string& /*providerUserId*/, const Action<ValueMap>& callback) { callback({{"success", false}}); }
  static void CheckUserProvider(SignInType, const std::string& /*providerUserId*/, const Action<ValueMap>& callback) {
    callback({{"success", false}});
  }
  static void DeleteAccount();
  static void SignOut() { CurrentUser = ValueMap(nullptr); }
  static bool HaveAnyProviders() { return false; }
  static bool HaveGuild() { return !(*CurrentUser ? CurrentUser->Get("guild").Text() : "").empty(); }
  static bool IsEmptyAccount() { return !HaveGuild() && !(*CurrentUser && CurrentUser->Has("displayName")); }
};
