/*
 * Gathers compile-time texts, numbers and colours in nested structs, so that their users share one
 * spelling. Nothing here has state or needs an object. The texts are plain char pointers, so ==
 * between two of them compares addresses; compare through std::string instead.
 */
#pragma once

#include "engine/base/base.h"

// The fixed names and texts of the social screens.
namespace Advance {

struct Constant {
  struct TrackingKey {
    // Each name needs its own star, or it would be a single char. A value can't always be derived
    // from its name: SOCIAL_PROFILE_SYNC_DATA is "social_sync_data", without "profile".
    static constexpr const char *SOCIAL_LOGIN = "social_login", *SOCIAL_SWITCH_ACCOUNT = "social_switch_account",
                                *SOCIAL_DELETE_ACCOUNT = "social_delete_account", *SOCIAL_PROFILE_SETUP = "social_profile_setup",
                                *SOCIAL_PROFILE_SYNC_DATA = "social_sync_data", *SOCIAL_PROFILE_UPDATE_STATS = "social_profile_update_stats",
                                *SOCIAL_PROFILE_UNLOCK_AVATAR = "social_profile_unlock_avatar",
                                *SOCIAL_PROFILE_UNLOCK_FRAME = "social_profile_unlock_frame", *SOCIAL_LEADERBOARD_VIEW = "social_leaderboard_view",
                                *SOCIAL_GUILD_CREATE = "social_guild_create", *SOCIAL_GUILD_EDIT = "social_guild_edit",
                                *SOCIAL_GUILD_SEARCH = "social_guild_search", *SOCIAL_GUILD_VIEW = "social_guild_view",
                                *SOCIAL_GUILD_JOIN = "social_guild_join", *SOCIAL_GUILD_LEAVE = "social_guild_leave",
                                *SOCIAL_GUILD_KICK = "social_guild_kick", *SOCIAL_GUILD_ASK_HELP = "social_guild_ask_help",
                                *SOCIAL_GUILD_HELP = "social_guild_help", *SOCIAL_MAIL_VIEW = "social_mail_view",
                                *SOCIAL_MAIL_READ = "social_mail_read", *SOCIAL_MAIL_CLAIM = "social_mail_claim",
                                *SOCIAL_MAIL_DELETE = "social_mail_delete";
  };
  struct Time {
    // As doubles they keep fractions in a division: 5400 / SECOND_PER_HOUR is 1.5.
    static constexpr double SECOND_PER_HOUR = 3600, SECOND_PER_DAY = 86400;
  };
  struct FirestoreKey {   // of a player's document
    // These spellings are field names in stored documents. Changing one here leaves the values
    // already saved under the old name unread.
    static constexpr const char *FB_USER_ID = "facebookUserId", *AVATAR = "avatar", *FRAME = "frame", *UNLOCKED_AVATARS = "unlockedAvatars",
                                *UNLOCKED_FRAMES = "unlockedFrames", *DISPLAY_NAME = "displayName", *MAX_DONATE = "maxDonate";
  };
  struct Message {
    static constexpr const char *SUCCESS = "Success!", *FAIL = "Fail!";
  };
};

}   // namespace Advance

// What tools and settings are called.
struct EditorConstant {
  static constexpr const char *SS_SCRIPTABLE_FOLDER = "SocialServices", *SS_SCRIPTABLE_SETTING = "SSSetting", *SS_SCRIPTABLE_LOGIN = "SSLogin",
                              *SS_SCRIPTABLE_LEADERBOARD = "SSLeaderboard", *SS_SCRIPTABLE_GUILD = "SSGuild", *SS_SCRIPTABLE_MAIL = "SSMail",
                              *SS_SCRIPTABLE_GIFT = "SSGift";
  static constexpr const char *SS_NAME_PARENT = "_____Social Services_____", *SS_NAME_MANAGERS = "SocialServicesManager",
                              *SS_NAME_PROVIDERS = "SocialServicesProvider", *SS_NAME_ADVANCE = "SocialServicesAdvance";
  // The array takes its size from the list, five now, and grows with it. The names must be
  // declared above it, and the folder and SS_SCRIPTABLE_SETTING aren't part of it.
  static constexpr std::array SS_SETTINGS{SS_SCRIPTABLE_LOGIN, SS_SCRIPTABLE_LEADERBOARD, SS_SCRIPTABLE_GUILD, SS_SCRIPTABLE_MAIL,
                                          SS_SCRIPTABLE_GIFT};
  // The .0f matters: 166 / 255 in whole numbers is 0, while 166 / 255.0f is about 0.65.
  static constexpr Colour MAIN_COLOR{166 / 255.0f, 224 / 255.0f, 1, 255}, VERSION_COLOR{1, 158 / 255.0f, 84 / 255.0f, 255}, ALERT_COLOR{1, 0, 0, 1};
};
