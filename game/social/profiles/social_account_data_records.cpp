/*
 * Builds what other records take from the profile, the lists of codes open to a player without
 * unlocks, and the facts about the team. ProfileFor serves leaderboard, team and chat alike: its
 * callers differ in the settings flag they point to and in the record they start with. Team values
 * are read from SocialGuildManager on each call, so they follow what is loaded at that moment.
 */
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"

// ---------------------------------------------------------------- the profile

using Key = Advance::Constant::FirestoreKey;

// The record is filled in place and returned, so each caller passes a new one.
static ValueMap ProfileFor(bool SSProfileField::*goesAlong, const ValueMap& record) {
  const ValueMap profile = SocialAccountData::UserProfile();
  // Null, not the starting record: a chat message gets no display name from here either.
  if (!profile) return nullptr;
  const auto settings = SSLoginSetting::I();
  for (const auto& [key, value] : profile)
    for (const SSProfileField& field : settings->CustomProfileFields)
      if (field.Field == key && field.*goesAlong) record.Set(key, value);
  // It lies in the document, outside the profile map, and goes along whatever the flags say:
  // AvatarItem looks for it in such copies.
  if (const std::string facebook = SocialAccountData::FacebookUserId(); !facebook.empty()) record.Set(Key::FB_USER_ID, facebook);
  return record;
}

ValueMap SocialAccountData::UserProfileLeaderboardData() { return ProfileFor(&SSProfileField::SyncWithLeaderboard, {}); }
ValueMap SocialAccountData::UserProfileGuildMemberData() { return ProfileFor(&SSProfileField::SyncWithGuildMemberInfo, {}); }
ValueMap SocialAccountData::UserProfileChatMessageData() {
  return ProfileFor(&SSProfileField::SyncWithChatMessage, {{Key::DISPLAY_NAME, UserName()}});
}

bool SocialAccountData::NeedToSignInProvider() {
  return SSLoginSetting::I()->ForceSignInProvider && LoginManager::IsLoggedIn() && !HaveAnyProvider();
}

List<std::string> SocialAccountData::AvailableAvatars() {
  List<std::string> codes;
  if (!NeedToSetProfile())
    for (const SSAvatar& avatar : SSLoginSetting::I()->Avatars)
      if (!avatar.IsFacebook() && !avatar.IsFacebookLogin() && !avatar.Lock.DefaultLocked) codes.Add(avatar.Code);
  return codes;
}
List<std::string> SocialAccountData::AvailableFrames() {
  List<std::string> codes;
  if (!NeedToSetProfile())
    for (const SSFrame& frame : SSLoginSetting::I()->Frames)
      if (!frame.Lock.DefaultLocked) codes.Add(frame.Code);
  return codes;
}
ValueMap SocialAccountData::UnlockedFrames() {
  // Unlike UserProfile(), this doesn't ask whether the player is logged in.
  const ValueMap profile = *UserManager::CurrentUser ? UserManager::CurrentUser->Get("profile").Get<ValueMap>(nullptr) : nullptr;
  return profile ? profile.Get(Key::UNLOCKED_FRAMES).Get<ValueMap>(nullptr) : nullptr;
}

// ---------------------------------------------------------------- the team

Shared<GuildInfoAdvance> SocialAccountData::Guild() {
  const auto teams = SocialGuildManager::I();
  // Also null when the manager exists but has no team loaded.
  return teams ? teams->GuildInfo : nullptr;
}
std::string SocialAccountData::GuildName() { return Guild() ? Guild()->name : ""; }
// HasGuild() follows the player's document, Guild() what is loaded. The country needs both, so it
// is empty once the document names no team, even if the team is still loaded.
std::string SocialAccountData::GuildCountry() { return HasGuild() && Guild() ? Guild()->country : ""; }
int SocialAccountData::GuildMemberCount() { return Guild() ? Guild()->members.Count() : 0; }
std::string SocialAccountData::GuildBadgeId() {
  if (Guild()) return Guild()->badgeId;
  const auto settings = SSSetting::I();
  // The first badge in the settings serves as the default; without settings or badges the id is
  // empty.
  return settings && settings->GuildSetting && !settings->GuildSetting->Badges.Empty() ? settings->GuildSetting->Badges[0].Id : "";
}
bool SocialAccountData::CanPushGuildLb() { return SocialGuildManager::I() && HasGuild(); }
float SocialAccountData::GuildScore(bool isLeave) {
  const auto teams = SocialGuildManager::I();
  // The flag is turned round: after leaving, the sum is taken without the player.
  return teams ? teams->SumScores(!isLeave) : 0;
}
