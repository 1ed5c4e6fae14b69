#pragma once

#include "engine/base/base.h"

struct GuildInfoAdvance;

// The signed-in player and team, as the social screens see them. Nothing is kept here: all follows the document in the cloud.
class SocialAccountData {
 public:
  static std::string UserID() { return Text("firebaseUserId"); }
  static std::string UserName() { return Text("displayName"); }
  static std::string UserCountry() { return Text("country"); }
  static std::string FacebookUserId() { return Text("facebookUserId"); }
  static ValueMap UserProfile();   // or none
  static bool HaveAnyProvider();
  static bool NeedToSetProfile();       // a name or a country is missing
  static bool NeedToSignInProvider();   // before the profile can be set up
  static bool IsSetUserNameAndCountry() { return !UserName().empty() && !UserCountry().empty(); }
  // Codes: all that a player without unlocks may choose; none before the profile is set.
  static List<std::string> AvailableAvatars();
  static List<std::string> AvailableFrames();
  static ValueMap UnlockedFrames();   // until when, by code; or none

  // What of the profile goes along into other records, by the settings; none without a profile.
  static ValueMap UserProfileLeaderboardData();
  static ValueMap UserProfileGuildMemberData();
  static ValueMap UserProfileChatMessageData();

  // The team. All but the first two need it loaded.
  static std::string GuildId() { return Text("guild"); }
  static bool HasGuild() { return !GuildId().empty(); }
  static std::string GuildName();
  static std::string GuildCountry();
  static int GuildMemberCount();
  static std::string GuildBadgeId();       // the default one without a team
  static bool CanPushGuildLb();            // a score to the leaderboard of teams
  static float GuildScore(bool isLeave);   // once the player has left, or with the player

  // The progress in the cloud. All three do nothing without a linked provider.
  static void SyncDataWithServerData();     // the game's rule decides which side wins
  static void PullPlayerDataFromServer();   // the cloud's replaces the local one
  static void PushPlayerDataToServer();

  static void DeleteDeviceData();   // when another account takes over
  static void DeleteDeviceDataForAccountDeletion();

 private:
  static std::string Text(const char* field);
  static Shared<GuildInfoAdvance> Guild();                  // as loaded; or none
  static void WithCloudData(const Action<ValueMap>& use);   // pushes when the cloud has none
};
