/*
 * Decides which tutorial is due at the player's level and keeps in the device store which were
 * shown. Each tutorial has a key that holds 1 once shown, and one further key holds the booster
 * tutorial recorded for a level. WillEnableTutorial weighs the shown flag, a registered
 * TutorialRule and the number from GetLevelToShow. CheckCurrentTutorial passes its answer to
 * UpdateCurrentTutorial, which writes the record.
 */
#include "game/player/tutorial_data.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_rule.h"

namespace {

constexpr const char* kCurrentTutorialBooster = "CurrentTutorialBooster";

// Reverses GetTutorialItemEnum by trying the boosters in turn; none means that the item belongs to
// no booster.
std::optional<BoosterType> BoosterOf(TutorialItem item) {
  for (const BoosterType type : ValuesOf<BoosterType>())
    if (BoosterTypeExtensions::GetTutorialItemEnum(type) == item) return type;
  return {};
}

}   // namespace

const std::vector<TutorialItem> TutorialData::Items = {TutorialItem::Hint,   TutorialItem::Undo,        TutorialItem::Shuffle,
                                                       TutorialItem::Freeze, TutorialItem::Theme,       TutorialItem::HiddenObject,
                                                       TutorialItem::Timer,  TutorialItem::ComboBooster};
const std::vector<TutorialItem> TutorialData::ExcludeTutorial = {TutorialItem::Undo, TutorialItem::Shuffle, TutorialItem::Magnet,
                                                                 TutorialItem::ExtraBox, TutorialItem::ExtraTime};

// These keys lie in players' stores: a changed key, or a renamed item in the default case, would
// make a finished tutorial count as not shown.
std::string TutorialData::GetStorageKey(TutorialItem item) {
  switch (item) {
    case TutorialItem::Hint: return "usedHint";
    case TutorialItem::Freeze: return "usedFreeze";
    case TutorialItem::Theme: return "changedTheme";
    default: return "Tutorial_" + ToText(item);
  }
}

bool TutorialData::DidShow(TutorialItem item) { return Store::GetInt(GetStorageKey(item)) == 1; }
void TutorialData::SetDidShow(TutorialItem item) { Store::SetInt(GetStorageKey(item), 1); }
void TutorialData::DeleteData(TutorialItem item) { Store::Delete(GetStorageKey(item)); }

int TutorialData::GetLevelToShow(TutorialItem item) {
  if (const auto booster = BoosterOf(item)) return BoosterTypeExtensions::GetLevelRequired(*booster);
  switch (item) {
    case TutorialItem::HiddenObject:
    case TutorialItem::Main: return 1;
    case TutorialItem::Theme: return 4;
    case TutorialItem::Timer:
    case TutorialItem::WarningTray: return 2;
    case TutorialItem::Ufo: return FirebaseRemoteConfigMgr::levelShowUFO;
    // Below any real level, so the closing level >= from holds at once for such an item unless a
    // case or rule above it answers first.
    default: return -999;
  }
}

bool TutorialData::WillEnableTutorial(TutorialItem item) {
  // A stored level of 3 is compared as 4, the number at which Theme starts.
  const int level = GameData::GetCurrentLevel() + 1, from = GetLevelToShow(item);
  switch (item) {
    // Answered before the shown flag is read, so Main is due whenever level 1 is played.
    case TutorialItem::Main: return level == from;
    case TutorialItem::FirstTimeContinue: return PlayerDataManager::GetValue<int>(PlayerDataEnum::FreeFirstTimeContinue) < 3;
    case TutorialItem::TagHardLevel: return !DidShow(item) && !PlayerDataManager::IsValue(PlayerDataEnum::LevelPreventShowTagHardReward, level);
    case TutorialItem::None_: return false;
    default: break;
  }
  if (DidShow(item)) return false;
  // A registered rule replaces the level comparisons below; it isn't asked about a tutorial that
  // was shown.
  if (const TutorialRule* rule = Registry<TutorialRule>::Find(ToText(item))) return rule->IsDue(level);
  switch (item) {
    case TutorialItem::ComboBooster:
      return FirebaseRemoteConfigMgr::BoosterByComboStreak >= 1 && level >= FirebaseRemoteConfigMgr::BoosterByComboStreak;
    case TutorialItem::Timer:
    case TutorialItem::WarningTray: return level == from;
    // Theme gives way at the levels where Hint and Freeze start and is due again at the next one.
    case TutorialItem::Theme: return level >= from && level != GetLevelToShow(TutorialItem::Hint) && level != GetLevelToShow(TutorialItem::Freeze);
    default: return level >= from;
  }
}

std::optional<TutorialItem> TutorialData::WillEnableTutorial(bool) { return WillEnableTutorial(Items); }
std::optional<TutorialItem> TutorialData::WillEnableTutorial(const std::vector<TutorialItem>& items) {
  for (const TutorialItem item : items)
    if (WillEnableTutorial(item)) return item;
  return {};
}

// Reads text such as "Hint|5". A missing part, an unknown name or a broken number gives None_ with
// level -1, which matches no real level.
TutorialData::BoosterTutorial TutorialData::CurrentTutorialBooster() {
  const auto parts = Split(Store::GetText(kCurrentTutorialBooster), "|");
  if (parts.size() != 2) return {};
  const auto item = ParseEnum<TutorialItem>(parts[0]);
  const auto level = ParseInt(parts[1]);
  return item && level ? BoosterTutorial{*item, *level} : BoosterTutorial{};
}
void TutorialData::SetCurrentTutorialBooster(const BoosterTutorial& next) {
  Store::SetText(kCurrentTutorialBooster, ToText(next.item) + "|" + ToText(next.level));
}

void TutorialData::CheckCurrentTutorial(const std::vector<TutorialItem>& items) {
  if (const auto item = WillEnableTutorial(items)) UpdateCurrentTutorial(*item);
}

void TutorialData::UpdateCurrentTutorial(TutorialItem item) {
  const int level = GameData::GetCurrentLevel() + 1;
  // The first item recorded at a level stays: with "Hint|5" stored, a further call at level 5
  // changes nothing, while one at level 6 overwrites it.
  if ((item != TutorialItem::HiddenObject && !BoosterOf(item)) || CurrentTutorialBooster().level == level) return;
  SetCurrentTutorialBooster({item, level});
  Log::Info("UpdateCurrentTutorialBooster: " + Store::GetText(kCurrentTutorialBooster));
}
