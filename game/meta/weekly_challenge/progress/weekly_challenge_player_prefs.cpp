/*
 * Joins the prefix to a fixed name to make a storage key; changing either one loses sight of
 * values already stored.
 */
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"

DESCRIBE(WeeklyChallengePlayerPrefs, FIELDS(prefix))

std::string WeeklyChallengePlayerPrefs::GetAutoShowNotificationStartLevelPref() const {
  Log::Info("GetAutoShowNotificationStartLevelPref");
  return prefix + "auto_show_notification_start_level";
}
