/*
 * Holds the two theme getters that do more than hand over one field: one pairs two fields, the
 * other rewrites text.
 */
#include "game/meta/weekly_challenge/weekly_theme_getters.h"

std::optional<std::pair<ImageType, float>> WeeklyThemeGetters::GetPopupWeeklyChallengeBackgroundTextureImageType() const {
  const ThemeData* theme = LoadedTheme();
  if (!theme) return {};
  return std::pair(theme->BackgroundTextureImageType, theme->BackgroundTexturePixelsPerUnitMultiplier);
}
std::string WeeklyThemeGetters::GetPopupWeeklyNotificationDescription() const {
  // A backslash followed by the letter n in the stored text becomes a real line break; without a
  // theme the text stays empty.
  return ReplaceAll(Of(&ThemeData::WeeklyNotificationDescription), "\\n", "\n");
}
