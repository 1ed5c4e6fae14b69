#include "game/player/tutorial_data.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_rule.h"

namespace {

std::optional<BoosterType> BoosterOf(TutorialItem item) {
  for (const BoosterType type : ValuesOf<BoosterType>())
    if (BoosterTypeExtensions::GetTutorialItemEnum(type) == item) return type;
  return {};
}

}   // namespace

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
    default: return -999;
  }
}

bool TutorialData::WillEnableTutorial(TutorialItem item) {
  const int level = GameData::GetCurrentLevel() + 1, from = GetLevelToShow(item);
  switch (item) {
    case TutorialItem::Main: return level == from;
    case TutorialItem::FirstTimeContinue: return PlayerDataManager::GetValue<int>(PlayerDataEnum::FreeFirstTimeContinue) < 3;
    case TutorialItem::TagHardLevel: return !DidShow(item) && !PlayerDataManager::IsValue(PlayerDataEnum::LevelPreventShowTagHardReward, level);
    case TutorialItem::None_: return false;
    default: break;
  }
  if (DidShow(item)) return false;
  if (const TutorialRule* rule = Registry<TutorialRule>::Find(ToText(item))) return rule->IsDue(level);
  switch (item) {
    case TutorialItem::ComboBooster:
      return FirebaseRemoteConfigMgr::BoosterByComboStreak >= 1 && level >= FirebaseRemoteConfigMgr::BoosterByComboStreak;
    case TutorialItem::Timer:
    case TutorialItem::WarningTray: return level == from;
    case TutorialItem::Theme: return level >= from && level != GetLevelToShow(TutorialItem::Hint) && level != GetLevelToShow(TutorialItem::Freeze);
    default: return level >= from;
  }
}
