/*
 * Chooses the star chest settings in force and works out how many stars the next chest needs.
 * FetchConfig tries the remote text, then the last saved one, then built-in defaults. It has to
 * run before GetStarChestRequiredValue, which reads the settings without checking that there are
 * any. The claim count kept in Store raises the requirement step by step.
 */
#include "game/meta/chests/star_chest_config.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/game_data.h"

DESCRIBE(StarChestConfigData, FIELDS(MinValue, MaxValue, IncrementValue, BlockIncrement, StartingLevel))

bool StarChestConfigData::Verify() const {
  // Zero steps are allowed and keep the requirement flat, but equal minimum and maximum are
  // refused.
  return MaxValue > 0 && MinValue > 0 && MinValue < MaxValue && IncrementValue >= 0 && BlockIncrement >= 0 && StartingLevel >= 0;
}

int StarChestConfigData::GetRequiredValue() const {
  if (GameData::GetCurrentLevel() + 1 < StartingLevel) return MinValue;
  // With 1000 to 2000 in steps of 100 per 5 chests, 12 claims make 2 blocks and need 1200; from 50
  // claims on it stays at 2000. The 64-bit sum can't overflow before it is clamped.
  const int64_t blocks = BlockIncrement ? StarChestConfig::GetClaimCount() / BlockIncrement : 0;
  return static_cast<int>(std::min<int64_t>(std::max<int64_t>(MinValue + blocks * IncrementValue, MinValue), MaxValue));
}

std::string StarChestConfigData::ToString() const {
  return Format("MinValue: {0}, MaxValue: {1}, IncrementValue: {2}, BlockIncrement: {3}, StartingLevel: {4}, CurrentLevel: {5}", MinValue, MaxValue,
                IncrementValue, BlockIncrement, StartingLevel, GameData::GetCurrentLevel() + 1);
}

void StarChestConfig::FetchConfig() {
  const std::string text =
      *FirebaseRemoteConfigMgr::TaskStatus == TaskStatus::RanToCompletion ? FirebaseRemoteConfigMgr::GetStringValue(CONFIG_NAME) : "";
  // Text that is already in force isn't parsed again.
  if (!text.empty() && text != *ConfigRawData) {
    ::StarChestConfigData read;
    if (FromJson(text, read) && read.Verify()) {
      StarChestConfigData = read;
      ConfigRawData = text;
      Log::Info("StarChestConfig save verified value");
      SetSavedStarChestConfig(text);
    } else {
      Log::Error("StarChestConfigData not meet right condition");
      *StarChestConfigData = {};
      // Emptied so that LoadSavedConfigData doesn't take the saved text for the one in force and
      // skip it.
      ConfigRawData = "";
    }
  }
  if (!*StarChestConfigData) LoadSavedConfigData();
  if (!*StarChestConfigData) StarChestConfigData = GetDefaultValue();
  SetBeginLevel();
  // Without force this writes the 0 just when no count is stored, so progress survives later
  // fetches.
  SetClaimCount(0, false);
}

int StarChestConfig::GetStarChestRequiredValue() { return (*StarChestConfigData)->GetRequiredValue(); }
void StarChestConfig::IncreaseClaimCount() {
  // Chests claimed below the starting level don't count towards the steps.
  if (*StarChestConfigData && GameData::GetCurrentLevel() + 1 >= (*StarChestConfigData)->StartingLevel) SetClaimCount(GetClaimCount() + 1, true);
}
int StarChestConfig::GetClaimCount() { return Store::GetInt(KEY_STAR_CHEST_CLAIM_COUNT); }
void StarChestConfig::SetClaimCount(int value, bool force) {
  if (force || !Store::Has(KEY_STAR_CHEST_CLAIM_COUNT)) Store::SetInt(KEY_STAR_CHEST_CLAIM_COUNT, value);
}
void StarChestConfig::SetBeginLevel() {
  Log::Info("SetBeginLevel");
  // Written once, so it keeps the level of the first fetch.
  if (!Store::Has(KEY_STAR_CHEST_BEGIN_LEVEL)) Store::SetInt(KEY_STAR_CHEST_BEGIN_LEVEL, GameData::GetCurrentLevel() + 1);
}
int StarChestConfig::GetBeginLevel() { return Store::GetInt(KEY_STAR_CHEST_BEGIN_LEVEL); }
void StarChestConfig::SetSavedStarChestConfig(const std::string& text) { Store::SetText(KEY_STAR_CHEST_CONFIG, text); }
std::string StarChestConfig::GetSavedStarChestConfig() { return Store::GetText(KEY_STAR_CHEST_CONFIG); }
void StarChestConfig::LoadSavedConfigData() {
  const std::string text = GetSavedStarChestConfig();
  ::StarChestConfigData read;
  if (text.empty() || text == *ConfigRawData || !FromJson(text, read)) return;
  StarChestConfigData = read;
  ConfigRawData = text;
}
// With a starting level this high, the requirement stays at 1000 for lower levels.
StarChestConfigData StarChestConfig::GetDefaultValue() { return {1000, 2000, 100, 5, 500000}; }
