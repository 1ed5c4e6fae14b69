/*
 * Reads and writes online profiles and decides which pictures and frames a player may wear. Reads
 * are routines that wait for the login and the player's own snapshot. Writes of profile data go
 * through UpdateProfile, which lets nothing pass until name and country are set. What the settings
 * lock is opened by an entry in the profile's unlock maps, from a code to its end time. OnKnown
 * follows logins and profile updates and adds such entries for what the player's level has earned.
 */
#include "game/social/profiles/social_profile_manager.h"

#include "engine/device/device.h"
#include "engine/scene/follow.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/social_advance_utils.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"

DESCRIBE(SocialProfileManager)

using Advance::Constant;
using Key = Constant::FirestoreKey;

namespace {

const Ref<ISocialServicesConstant>& Game() { return *ISocialServicesData::Delegate; }
bool IsReady() { return LoginManager::IsLoggedIn() && *UserManager::UserSnapshot; }

}   // namespace

void SocialProfileManager::OnCreate() {
  // The first one created stays the Instance, and a second one does not push it out.
  if (!*Instance) Instance = Ref<SocialProfileManager>(this);
}
void SocialProfileManager::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &SocialProfileManager::OnKnown);
  Follow(SocialListener::OnUpdatedProfile, this, &SocialProfileManager::OnKnown);
  Follow(SocialAdvanceListener::Guild::OnDonate, this, &SocialProfileManager::OnDonate);
}

// ---------------------------------------------------------------- reading

std::optional<AdvanceUserProfileInfo> SocialProfileManager::Profile() { return AdvanceUserInfo::Of(*UserManager::UserSnapshot).profile; }
ValueMap SocialProfileManager::Stats() {
  const auto profile = Profile();
  return profile ? profile->stats : nullptr;
}
bool SocialProfileManager::CanShowProfile() { return Device::IsConnected() && IsReady(); }

void SocialProfileManager::GetUserProfile(const std::string& uid, Callback callback) { StartRoutine(IGetUserProfile(uid, std::move(callback))); }
void SocialProfileManager::GetGuildInfo(const std::string& guildId, Callback callback) { StartRoutine(IGetGuildInfo(guildId, std::move(callback))); }

// The id and the callback are taken by value because the routine goes on after its caller has
// returned, when references to the caller's strings could dangle. Without a login the wait does
// not end and the callback is not called, so a caller asks CanShowProfile first.
Routine SocialProfileManager::IGetUserProfile(std::string uid, Callback callback) {
  co_await Until(IsReady);
  // The player's own profile is already here and needs no request.
  if (uid.empty())
    callback(*UserManager::UserSnapshot);
  else
    UserManager::GetUser(uid, [callback](bool success, const Document& snapshot) { callback(success ? snapshot : Document()); });
}

Routine SocialProfileManager::IGetGuildInfo(std::string guildId, Callback callback) {
  co_await Until(IsReady);
  // The flag means failure here, the reverse of the one from GetUser. Failure and a missing
  // manager both give an empty document, so the receiver has one case to check.
  if (const auto teams = *GuildManager::instance)
    teams->LoadInfo(guildId, [callback](bool isFaulted, const Document& team) { callback(isFaulted ? Document() : team); });
  else
    callback(Document());
}

// ---------------------------------------------------------------- writing

void SocialProfileManager::UpdateProfile(const ValueMap& profileData, const Action<bool>& callback) {
  // Before name and country are set the data is dropped and the callback is not called, so nothing
  // may wait for it. The fields go below "profile", unlike the name and country themselves, which
  // the set-up pop-up writes at the top.
  if (SocialAccountData::IsSetUserNameAndCountry()) UserManager::UpdateProfile({{"profile", profileData}}, callback);
}
void SocialProfileManager::UpdateLevel() { UpdateProfile({{"level", Game()->UserLevel()}}); }
void SocialProfileManager::UpdateStats(const ValueMap& stats) {
  if (Game()) Game()->TrackEvent(Constant::TrackingKey::SOCIAL_PROFILE_UPDATE_STATS, nullptr);
  UpdateProfile({{"stats", stats}});
}

// ---------------------------------------------------------------- locks

bool SocialProfileManager::IsUnlocked(const Value& expiry) {
  // An entry without a value is open for good. Otherwise it holds the end time, which must still
  // lie ahead: the very moment of the end is already locked, and so is a negative number.
  if (!expiry) return true;
  return expiry.Get<int64_t>(-1) >= 0 && Utils::ConvertLongToDateTime(expiry.Get<int64_t>()) > SocialServices::TimeServer::CurrentTime();
}

static bool HasUnlock(const ValueMap& unlocked, const std::string& code) {
  // Has must be asked before the value is read: an empty value means unlocked for good, and a code
  // that is not in the map must not pass for one.
  return unlocked && !code.empty() && unlocked.Has(code) && SocialProfileManager::IsUnlocked(unlocked.Get(code));
}

bool SocialProfileManager::IsAvatarLocked(const std::string& avatarId, const std::optional<AdvanceUserProfileInfo>& profileInfo) {
  // An empty id asks about the picture the profile wears. Both branches are existing strings, so
  // the reference binds to one of them without a copy.
  const std::string& code = avatarId.empty() && profileInfo ? profileInfo->avatar : avatarId;
  // The settings come first: a picture they do not lock is free for everybody, and no unlock entry
  // is looked for.
  return SSLoginSetting::I()->IsAvatarLocked(code) && !(profileInfo && HasUnlock(profileInfo->unlockedAvatars, code));
}
bool SocialProfileManager::IsFrameLocked(const std::string& frameId, const std::optional<AdvanceUserProfileInfo>& profileInfo) {
  const std::string& code = frameId.empty() && profileInfo ? profileInfo->frame : frameId;
  return SSLoginSetting::I()->IsFrameLocked(code) && !(profileInfo && HasUnlock(profileInfo->unlockedFrames, code));
}

bool SocialProfileManager::IsAvatarLocked(const ValueMap& profileInfo) {
  const std::string code = SocialAdvanceUtils::TryGetStringValue(profileInfo, Key::AVATAR);
  // No map at all counts as locked here, while the overload above goes by the settings alone when
  // there is no profile.
  return !profileInfo ||
         (SSLoginSetting::I()->IsAvatarLocked(code) && !HasUnlock(profileInfo.Get(Key::UNLOCKED_AVATARS).Get<ValueMap>(nullptr), code));
}
bool SocialProfileManager::IsFrameLocked(const ValueMap& profileInfo) {
  const std::string code = SocialAdvanceUtils::TryGetStringValue(profileInfo, Key::FRAME);
  return !profileInfo || (SSLoginSetting::I()->IsFrameLocked(code) && !HasUnlock(profileInfo.Get(Key::UNLOCKED_FRAMES).Get<ValueMap>(nullptr), code));
}

std::string SocialProfileManager::GetAvatarCode(const AdvanceUserInfo& userInfo) {
  // A picture whose unlock has run out is shown as the default one. The stored choice is not
  // touched, so a new unlock brings it back.
  return !userInfo.profile || IsAvatarLocked("", userInfo.profile) ? SSAvatar::DEFAULT_CODE : userInfo.profile->avatar;
}
std::string SocialProfileManager::GetFrameCode(const AdvanceUserInfo& userInfo) {
  return !userInfo.profile || IsFrameLocked("", userInfo.profile) ? SSFrame::DEFAULT_CODE : userInfo.profile->frame;
}
std::string SocialProfileManager::GetAvatarCode(const ValueMap& profileInfo) {
  return IsAvatarLocked(profileInfo) ? SSAvatar::DEFAULT_CODE : SocialAdvanceUtils::TryGetStringValue(profileInfo, Key::AVATAR);
}
std::string SocialProfileManager::GetFrameCode(const ValueMap& profileInfo) {
  return IsFrameLocked(profileInfo) ? SSFrame::DEFAULT_CODE : SocialAdvanceUtils::TryGetStringValue(profileInfo, Key::FRAME);
}

// ---------------------------------------------------------------- unlocks

static void Unlock(const char* event, const char* field, const List<std::string>& codes, double hours, bool isForever) {
  const ValueMap entries;
  // Forever is written as an empty value, which is what IsUnlocked takes for open without end, and
  // hours plays no part then. Otherwise 24 hours give the current time plus one day, the same end
  // for all codes of the call.
  const Value expiry = isForever ? Value() : Value(Utils::ConvertDateTimeToLong(SocialServices::TimeServer::CurrentTime().AddHours(hours)));
  for (const std::string& code : codes) {
    if (Game()) Game()->TrackEvent(event, {{"id", code}, {"time", isForever ? -1 : hours}});
    entries.Set(code, expiry);
  }
  if (const auto profiles = *SocialProfileManager::Instance) profiles->UpdateProfile({{field, entries}});
}

void SocialProfileManager::UnlockAvatars(const List<std::string>& codes, double hours, bool isForever) {
  Unlock(Constant::TrackingKey::SOCIAL_PROFILE_UNLOCK_AVATAR, Key::UNLOCKED_AVATARS, codes, hours, isForever);
}
void SocialProfileManager::UnlockFrames(const List<std::string>& codes, double hours, bool isForever) {
  Unlock(Constant::TrackingKey::SOCIAL_PROFILE_UNLOCK_FRAME, Key::UNLOCKED_FRAMES, codes, hours, isForever);
}

// ---------------------------------------------------------------- what a level earns

template <class T>
static List<std::string> Earned(const List<T>& all, int level, const ValueMap& unlocked) {
  // With a lock level of 5, level 4 earns nothing and level 5 does. A lock level of 0 is not tied
  // to levels, so it is passed over. A code that already has an entry is left out, which keeps it
  // from being written again.
  List<std::string> codes;
  for (const T& entry : all)
    if (entry.Lock.DefaultLocked && entry.Lock.Level > 0 && level >= entry.Lock.Level && !(unlocked && unlocked.Has(entry.Code)))
      codes.Add(entry.Code);
  return codes;
}

void SocialProfileManager::OnKnown(bool success) {
  // Player and level together, such as "abc7", so that a new level or another account leads to a
  // new check.
  const std::string who = LoginManager::UserId() + ToText(Game() ? Game()->UserLevel() : 0);
  // The exchange stands last because it notes the check as done. Further left, a call that comes
  // before the name is set would use it up, and the rewards would not be given once the name is
  // there. It also has to come before the unlocks below, which write the profile and can bring
  // this method back through OnUpdatedProfile.
  if (!success || !Game() || !SocialAccountData::IsSetUserNameAndCountry() || std::exchange(checkedFor, who) == who) return;
  const auto settings = SSLoginSetting::I();
  // A player without a profile gets an empty one, so everything his level has earned counts as
  // new.
  const auto profile = Profile().value_or(AdvanceUserProfileInfo());
  const List<std::string> avatars = Earned(settings->Avatars, Game()->UserLevel(), profile.unlockedAvatars),
                          frames = Earned(settings->Frames, Game()->UserLevel(), profile.unlockedFrames);
  // The 0 hours have no effect, since these unlocks are forever. An empty list is skipped, which
  // saves a write with nothing in it.
  if (!avatars.Empty()) UnlockAvatars(avatars, 0, true);
  if (!frames.Empty()) UnlockFrames(frames, 0, true);
  if (!Stats()) TellStats();   // counted before the player had a name
}
