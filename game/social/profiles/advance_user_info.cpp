/*
 * Copies a player's document into plain fields, looked up by name. A missing document gives an
 * empty info. A document without a profile map gives the ids and names with profile unset, so
 * callers must test it.
 */
#include "game/social/profiles/advance_user_info.h"

AdvanceUserInfo AdvanceUserInfo::Of(const Document& snapshot) {
  AdvanceUserInfo info;
  if (!snapshot) return info;
  const auto text = [&](const char* name) { return snapshot.fields.Get(name).Text(); };
  // Filled by position: the order here must follow the members as declared, from id to guild.
  info = {snapshot.id,         text("firebaseUserId"),   text("anonymousUserId"), text("guestUserId"), text("facebookUserId"),
          text("appleUserId"), text("gamecenterUserId"), text("country"),         text("displayName"), text("guild")};
  const ValueMap profile = snapshot.fields.Get("profile").Get<ValueMap>(nullptr);
  if (!profile) return info;
  // A missing map stays null, which readers can tell from an empty one.
  const auto map = [&](const char* name) { return profile.Get(name).Get<ValueMap>(nullptr); };
  info.profile = AdvanceUserProfileInfo{.joinedTime = profile.Get("joinedTime").Get<DateTime>(),
                                        .level = profile.Get("level").Get<int>(),
                                        .avatar = profile.Get("avatar").Text(),
                                        .frame = profile.Get("frame").Text(),
                                        .unlockedFrames = map("unlockedFrames"),
                                        .unlockedAvatars = map("unlockedAvatars"),
                                        .stats = map("stats")};
  return info;
}
