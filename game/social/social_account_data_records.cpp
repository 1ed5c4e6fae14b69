/*
 * Builds the copies of the player's profile that leaderboard, team member and chat records carry,
 * and tells whether a sign-in provider must still be linked. The three copies share ProfileFor and
 * differ only in the flag that picks the keys.
 */
#include "game/online/login_manager.h"
#include "game/social/social_account_data.h"
#include "game/social/ss_login_setting.h"

namespace {

ValueMap ProfileFor(bool SSProfileField::*goesAlong, const ValueMap& record) {
  const ValueMap profile = SocialAccountData::UserProfile();
  // Without a profile the starting values are dropped too.
  if (!profile) return nullptr;
  const auto settings = SSLoginSetting::I();
  for (const auto& [key, value] : profile)
    for (const SSProfileField& field : settings->CustomProfileFields)
      if (field.Field == key && field.*goesAlong) record.Set(key, value);
  // Goes along whatever the flags say.
  if (const std::string facebook = SocialAccountData::FacebookUserId(); !facebook.empty()) record.Set("facebookUserId", facebook);
  return record;
}

}   // namespace

ValueMap SocialAccountData::UserProfileLeaderboardData() { return ProfileFor(&SSProfileField::SyncWithLeaderboard, {}); }
ValueMap SocialAccountData::UserProfileGuildMemberData() { return ProfileFor(&SSProfileField::SyncWithGuildMemberInfo, {}); }
// The profile's keys are set afterwards, so a "displayName" among them replaces this one.
ValueMap SocialAccountData::UserProfileChatMessageData() { return ProfileFor(&SSProfileField::SyncWithChatMessage, {{"displayName", UserName()}}); }

bool SocialAccountData::NeedToSignInProvider() {
  return SSLoginSetting::I()->ForceSignInProvider && LoginManager::IsLoggedIn() && !HaveAnyProvider();
}
