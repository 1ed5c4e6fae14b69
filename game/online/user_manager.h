#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"
#include "services/documents/documents.h"

struct Collection {
  static constexpr const char *USER = "User", *LEADERBOARD = "Leaderboard", *USER_LEADERBOARD = "UserLeaderboard",
                              *LEADERBOARD_TREE = "LeaderboardTree", *LEADERBOARD_HISTORY = "LeaderboardHistory", *USER_GUILD = "UserGuild",
                              *GUILD_APPLICATION = "GuildApplication", *GUILD_INVITATION = "GuildInvitation", *USER_CHAT = "UserChat",
                              *USER_MAIL = "UserMail";
};

namespace SocialServices {

struct UserProfileInfo {
  DateTime joinedTime;
};
struct UserInfo {
  std::string id;   // of the document
  std::string firebaseUserId, anonymousUserId, guestUserId, facebookUserId, appleUserId, gamecenterUserId, country, displayName, guild;
  std::optional<UserProfileInfo> profile;
};

}   // namespace SocialServices

// The player's document in the cloud.
class UserManager {
 public:
  inline static Static<Document> UserSnapshot;
  inline static Static<ValueMap> CurrentUser{nullptr};   // its fields: none while signed out, empty when there is no document

  static void LoadUser(const Action<bool, bool>& callback);                                    // (read, there is one)
  static void GetUser(const std::string& uid, const Action<bool, Document>& callback);         // anybody's; "" is the player
  static void UpdateProfile(const ValueMap& fields, const Action<bool>& callback = nullptr);   // merges them in
  // Both answer {"success": ..., ...}.
  static void GetUserInfo(SignInType type, const std::string& providerUserId, const Action<ValueMap>& callback);         // "data": fields and "Id"
  static void CheckUserProvider(SignInType type, const std::string& providerUserId, const Action<ValueMap>& callback);   // "exist"
  static void DeleteAccount();
  static void KeepAccount();      // he stays after all: what nobody has answered is not asked for again
  static bool IsBeingDeleted();   // the player wanted that, and nobody knows yet whether it was done
  static void SignOut();

  static std::optional<SocialServices::UserInfo> Info();
  static bool HaveAnyProviders();
  static bool HaveGuild() { return !Field("guild").Text().empty(); }
  static bool IsEmptyAccount() { return !HaveAnyProviders() && !HaveGuild() && !(*CurrentUser && CurrentUser->Has("displayName")); }
  static bool HasTtl() { return static_cast<bool>(Field("ttl")); }
  static bool HasJoinedTime() { return *UserSnapshot && Field("profile").Is<ValueMap>(); }

 private:
  static Value Field(const std::string& name) { return *CurrentUser ? CurrentUser->Get(name) : Value(); }
  static void Take(const Document& snapshot);
};
