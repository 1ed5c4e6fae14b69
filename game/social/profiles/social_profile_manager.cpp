#include "game/social/profiles/social_profile_manager.h"

DESCRIBE(AdvanceUserProfileInfo, FIELDS(joinedTime, level, avatar, frame, unlockedFrames, unlockedAvatars, stats))
DESCRIBE(AdvanceUserInfo, FIELDS(id, firebaseUserId, anonymousUserId, guestUserId, facebookUserId, appleUserId, gamecenterUserId, country,
                                 displayName, guild, profile))
DESCRIBE(SocialProfileManager)

void SocialProfileManager::OnCreate() {
  if (!*Instance) Instance = this;
}
