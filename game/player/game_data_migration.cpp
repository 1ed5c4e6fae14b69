/*
 * Brings the data of an older app version up to the running one. MigrateOldData compares the
 * stored version with the app's own and, if the app is newer, runs OnUpdateVersion, which tells a
 * new player from a returning one, converts coins and drops a saved board that is too old. The new
 * version is stored last, since the steps before it still need the old one. Tutorials of boosters
 * the player must already know are marked as shown along the way.
 */
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "game/player/booster_type.h"
#include "game/player/coin_holder.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"

namespace {

constexpr const char* kVersionKey = "QBX_App_Version";

int NextLevel() { return GameData::GetCurrentLevel() + 1; }   // as players see it

// Negative parts are left out, so parts 4, 1, 0, -1 become "4.1.0".
std::string VersionText(const Version& version) {
  std::vector<std::string> parts;
  for (const int part : version.parts)
    if (part >= 0) parts.push_back(ToText(part));
  return Join(parts, ".");
}

// Players who are past a booster's level know it. These two are shown while that level is played, hence only beyond it;
void MarkBoostersOfPlay() {
  // For a booster required at level 5, a stored level of 4 is level 5 to the player and marks
  // nothing yet; a stored 5 does.
  for (const BoosterType type : {BoosterType::Hint, BoosterType::Freeze})
    if (NextLevel() > BoosterTypeExtensions::GetLevelRequired(type)) TutorialData::SetDidShow(BoosterTypeExtensions::GetTutorialItemEnum(type));
}
// and these before it.
void MarkBoostersOfStart() {
  // With the same required level of 5, a stored 4 is already enough here.
  for (const BoosterType type : {BoosterType::Magnet, BoosterType::ExtraTime})
    if (NextLevel() >= BoosterTypeExtensions::GetLevelRequired(type)) TutorialData::SetDidShow(BoosterTypeExtensions::GetTutorialItemEnum(type));
}

}   // namespace

// "4.1.0_beta" becomes "4.1.0"; without an underscore find gives npos and the whole text stays.
std::string GameData::CleanVersion(const std::string& version) { return version.substr(0, version.find('_')); }

Version GameData::Version() {
  const auto stored = ::Version::Parse(Store::GetText(kVersionKey));
  // A stored text that cannot be parsed counts as 0.0.0, older than any release, so the next
  // migration runs in full.
  return stored ? *stored : *::Version::Parse("0.0.0");
}
void GameData::SetVersion(const std::string& version) { Store::SetText(kVersionKey, version); }
void GameData::ClearVersion() { SetVersion(""); }

Version GameData::CurrentVersion() {
  const std::string text = CleanVersion(Device::Facts().appVersion);
  const auto version = ::Version::Parse(text);
  if (!version) throw std::invalid_argument("The app's version '" + text + "' is no version: see appVersion in assets/settings/device.xml");
  return *version;
}

void GameData::MigrateOldData() {
  // Outside the version check, so it is done on every call and not only after an update.
  MarkBoostersOfPlay();
  if (const ::Version current = CurrentVersion(); current > Version()) {
    // Groups the steps with the new version number, which belongs to them: stored alone, it would
    // keep the steps from running again.
    Store::Together([&] {
      OnUpdateVersion();
      SetVersion(VersionText(current));
    });
  }
  FinishMigration = true;
}

void GameData::OnUpdateVersion() {
  const ::Version before = Version();
  // New means no version, still on the first level and no old coins. Any one of these failing
  // makes it a returning player, such as one from a time before versions were stored.
  if (before == ::Version::Parse("0.0.0") && NextLevel() <= 1 && GetOldCoin() < 1) {
    IsNewUser = true;
    PlayerDataManager::SetValue<std::string>(PlayerDataEnum::NewUserByVersion, VersionText(CurrentVersion()));
    // There is nothing to convert, and the mark keeps a later update from trying.
    SetChangedCoinValue();
    WillLoadPopupChangeCurrency = false;
  } else {
    if (!DidChangeCoinValue()) {
      if (before >= ::Version::Parse("4.0.0")) SetChangedCoinValue();   // its coins already have the new value
      WillLoadPopupChangeCurrency = true;
      UpdateCoinValue();   // not later: whoever ends the app before home shows would keep the old coins for good
    }
    // An optional compares with a plain version here; "4.0.2" always parses, so this is a
    // comparison of versions.
    if (before < ::Version::Parse("4.0.2") && !GetGameData().empty()) {
      Log::Info("Clear save game to prepare for object organization version");
      ClearSaveGame(false);
    }
    if (NextLevel() >= 2) PlayerDataManager::IncreaseValue(PlayerDataEnum::OpenGameCount);
  }
  MarkBoostersOfStart();
}

void GameData::UpdateCoinValue() {
  if (DidChangeCoinValue()) return;
  // The old coins stay in the store, so this mark alone keeps a second run from multiplying the
  // holders again.
  SetChangedCoinValue();
  // Replaces the balance instead of adding to it: 250 old coins give 2500, whatever was stored as
  // coins before.
  if (GetOldCoin() > 0) SetCoin(MultiplySaturated(GetOldCoin(), 10));   // without diamonds the coins are new ones already
  for (const auto& [name, holder] : Registry<CoinHolder>::All()) holder.MultiplyBy(10);
}

void GameData::UpdateBoosterTutorial() {
  MarkBoostersOfPlay();
  MarkBoostersOfStart();
}
