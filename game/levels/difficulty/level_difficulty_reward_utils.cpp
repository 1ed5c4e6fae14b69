/*
 * Reads the reward multiplier of a level from the level table and picks the badge for it. The
 * table holds two values per level, and the stored first-try level decides which applies. Whether
 * the badge may show is a separate question, which WinMultiplier combines with the value.
 */
#include "game/levels/difficulty/level_difficulty_reward_utils.h"

#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/local_model_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

DESCRIBE(LevelDifficultyRewardColorData, FIELDS(stringRewardColor, descriptionTxtColor, bannerColor))
DESCRIBE(LevelDifficultyRewardUtils, FIELDS_NOT_STORED(m2TagSprite, m3TagSprite, m4TagSprite, m5TagSprite, m6TagSprite, mFailTagSprite, m2TagColor,
                                                       m3TagColor, m4TagColor, m5TagColor, m6TagColor, mFailTagColor))

bool LevelDifficultyRewardUtils::IsFirstTry(int level) { return GameData::GetFirstTryLevel() != level; }

// The level must have a record in the table.
int LevelDifficultyRewardUtils::RewardOf(int level) {
  const auto record = LocalModelManager::Instance()->LevelDataModel->GetBean(level);
  return IsFirstTry(level) ? record->FirstTryReward : record->WinReward;
}

// A table value of 0 or less still counts as 1, so a win is never multiplied away.
int LevelDifficultyRewardUtils::GetWinRewardByLevel(int level) { return std::max(RewardOf(level), 1); }
int LevelDifficultyRewardUtils::WinMultiplier(int level) { return WillShowTagAtLevel(level) ? GetWinRewardByLevel(level) : 1; }

LevelDifficultyRewardUIData LevelDifficultyRewardUtils::GetTagDataByLevel(int level, bool needFailTag) const {
  const int value = RewardOf(level);
  if (needFailTag) return {mFailTagSprite, mFailTagColor, value};
  // The value is passed on uncapped: 7 uses the badge for 6 but still reads 7.
  if (value >= 6) return {m6TagSprite, m6TagColor, value};
  if (value == 5) return {m5TagSprite, m5TagColor, value};
  if (value == 4) return {m4TagSprite, m4TagColor, value};
  if (value == 3) return {m3TagSprite, m3TagColor, value};
  // Also reached by 0 and 1, so callers have to look at the value before they show the badge.
  return {m2TagSprite, m2TagColor, value};
}

void LevelDifficultyRewardUtils::SetFirstTryLevelFail() { GameData::SetFirstTryLevelPlayed(GameData::GetCurrentLevel() + 1); }
bool LevelDifficultyRewardUtils::WillShowTag() { return WillShowTagAtLevel(GameData::GetCurrentLevel() + 1); }

bool LevelDifficultyRewardUtils::WillShowTagAtLevel(int level) {
  return LevelDifficultyThemeContainer::UseLevelConfig && !PlayerDataManager::IsValue(PlayerDataEnum::LevelPreventShowTagHardReward, level);
}
