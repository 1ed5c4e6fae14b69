/*
 * Loads the settings asset of the social screens from one folder, tells which setting assets are
 * missing, and checks the player's level against the settings.
 */
#include "game/social/kit/ss_setting.h"

#include "engine/scene/assets.h"
#include "game/player/game_data.h"
#include "game/social/kit/advance_constant.h"

DESCRIBE(SSSetting, FIELDS(LoginSetting, LeaderboardSetting, GuildSetting, MailSetting, GiftSetting))

namespace {
std::string PathOf(const char* asset) { return std::string(EditorConstant::SS_SCRIPTABLE_FOLDER) + "/" + asset; }
bool Exists(const char* asset) { return Assets::FindFile(PathOf(asset), {".xml"}).has_value(); }
template <class T>
void Fill(Shared<T>& setting, const char* asset) {
  setting = Assets::Load<T>(PathOf(asset));
}
}   // namespace

Shared<SSSetting> SSSetting::I() { return Assets::Load<SSSetting>(PathOf(EditorConstant::SS_SCRIPTABLE_SETTING)); }
bool SSSetting::HasSetting() { return Exists(EditorConstant::SS_SCRIPTABLE_SETTING); }

// One is added to the current level before it is compared: with LevelToShowLeaderboard at 10, a
// current level of 9 suffices (9 + 1 = 10) and 8 does not. Without the settings or the
// leaderboard's part it stays locked.
bool SSSetting::IsUnlockLb() {
  const auto social = I();
  return social && social->LeaderboardSetting && GameData::GetCurrentLevel() + 1 >= social->LeaderboardSetting->LevelToShowLeaderboard;
}
bool SSSetting::IsUnlockGuild() {
  const auto social = I();
  return social && social->GuildSetting && GameData::GetCurrentLevel() + 1 >= social->GuildSetting->LevelToShowGuild;
}

std::vector<std::string> SSSetting::MissingSettings() {
  std::vector<std::string> missing;
  for (const char* asset : EditorConstant::SS_SETTINGS)
    if (!Exists(asset)) missing.push_back(asset);
  return missing;
}

// Nothing is filled when the main asset doesn't load; otherwise each part is overwritten with what
// loads from its own asset.
Shared<SSSetting> SSSetting::Load() {
  const Shared<SSSetting> all = I();
  if (!all) return all;
  Fill(all->LoginSetting, EditorConstant::SS_SCRIPTABLE_LOGIN);
  Fill(all->LeaderboardSetting, EditorConstant::SS_SCRIPTABLE_LEADERBOARD);
  Fill(all->GuildSetting, EditorConstant::SS_SCRIPTABLE_GUILD);
  Fill(all->MailSetting, EditorConstant::SS_SCRIPTABLE_MAIL);
  Fill(all->GiftSetting, EditorConstant::SS_SCRIPTABLE_GIFT);
  return all;
}
