/*
 * Answers how many objects and how much time a stored level gets, and whether the current level is
 * of a special kind. Remote rule trees are asked first and the built-in arrays serve when a tree
 * is absent or gives nothing above zero. Cheats come before both. Special levels have times of
 * their own and skip the trees; their first number and step can be replaced by a remote text.
 * Callers pass levels counted from 0, while the trees and the special numbers count from 1, hence
 * the many "+ 1".
 */
#include "game/levels/level_manager.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/devtools/cheat_manager.h"
#include "game/levels/level_data_with_category.h"
#include "game/player/game_data.h"

DESCRIBE(LevelManager, FIELDS(firstSpecialLevel, stepToNextSpecialLevel, DifficultyRewardUtils))

const std::vector<int> LevelManager::specialPackIndexes = {0, 3, 1, 2, 4, 0, 3, 1, 4, 0, 3, 2, 1, 0, 4};
const std::vector<int> LevelManager::objectCountSpecialArray = {25, 40, 40, 30, 45, 40, 40, 40, 38, 38, 50, 32, 42, 40, 36};

namespace {

constexpr int kSizesOfFirstLevels[] = {0, 10, 16, 20, 26, 32, 30, 35, 38, 35};
constexpr float kTimes[] = {480, 360, 330, 370, 390, 420, 345, 368, 425, 620, 368, 315, 550, 340, 360, 255, 400, 387, 501, 421, 337};
constexpr float kSpecialTimes[] = {180, 170, 145, 100, 113, 175, 165, 95, 105, 205, 135, 95, 130, 165, 95};

struct Size {
  int divisor, early, late;   // up to the stored level 49, and from 50 on
};
// The first divisor that fits wins, so the larger ones stand first: level 18 could also match 6, 3
// and 2 but takes 40 from the row of 9. The row of 1 fits every level and has to stay last.
constexpr Size kSizes[] = {{9, 40, 48}, {8, 38, 50}, {7, 42, 45}, {6, 45, 42}, {5, 52, 60}, {4, 48, 48}, {3, 42, 45}, {2, 40, 54}, {1, 42, 42}};

// Starts over at the end of the array: with the 21 entries of kTimes, index 21 gives the first one
// again. A negative index counts as 0.
template <size_t N>
float Repeated(const float (&values)[N], int index) {
  return values[static_cast<size_t>(std::max(index, 0)) % N];
}

// What a rule tree says of a level; 0 when there is no tree.
template <class Rules, class Answer>
int Ask(const Shared<Rules>& tree, int level, Answer answer) {
  // Both the search for the rule and the question put to it take the player's number, so stored
  // level 0 is asked as 1.
  return tree ? (tree->GetCustomLevel(level + 1).*answer)(level + 1) : 0;
}

}   // namespace

void LevelManager::OnCreate() {
  // A reference that is already set is kept; otherwise the component is found or added on this
  // same node.
  if (!DifficultyRewardUtils) DifficultyRewardUtils = GetNode()->Ensure<LevelDifficultyRewardUtils>();
}

int LevelManager::GetObjectCountByLevel(int level) const {
  if (level == 0) return 0;   // the tutorial lays out its own
  if (CheatManager::EnableCheat) return CheatManager::I()->objectCount;
  const Shared<CustomLevel> rules = FirebaseRemoteConfigMgr::CustomLevelData;
  if (rules) Log::Info("Get get level from FRC");
  const int count = Ask(rules, level, &CustomLevel::GetObjectCountByLevel);
  // Zero or less means that the rules say nothing of this level, so the built-in size takes over.
  return count > 0 ? count : GetDefaultObjectCountByLevel(level);
}

int LevelManager::GetDefaultObjectCountByLevel(int level) {
  if (level >= 0 && level <= 9) return kSizesOfFirstLevels[level];
  // Level 49 first fits divisor 7 and gives the early 42; level 50 first fits divisor 5 and gives
  // the late 60.
  for (const Size& size : kSizes)
    if (level % size.divisor == 0) return level < 50 ? size.early : size.late;
  return 0;
}

float LevelManager::GetTimeByLevel(int level) const {
  if (CheatManager::EnableCheat) return 999;
  if (level == 0) return 0;
  const auto bonus = static_cast<float>(GetBonusTime());
  // The remote scale stretches the special time alone; the bonus is added after it, unscaled.
  // Special levels return here, before the rule trees are asked.
  if (const auto number = SpecialNumber(level)) return Repeated(kSpecialTimes, *number) * FirebaseRemoteConfigMgr::timeScaleSpecialLevel + bonus;
  const Shared<LevelDataWithCategory> detailed = FirebaseRemoteConfigMgr::LevelDataWithCategory;
  const Shared<CustomLevel> rules = FirebaseRemoteConfigMgr::CustomLevelData;
  // The tree with categories has the first word, the plain one the second. Both are asked before
  // the loop starts.
  for (const int time : {Ask(detailed, level, &CustomLevel::GetTimeByLevel), Ask(rules, level, &CustomLevel::GetTimeByLevel)})
    if (time > 0) return static_cast<float>(time) + bonus;
  return Repeated(kTimes, level - 1) + bonus;
}

int LevelManager::GetBonusTime() {
  const int failures = FirebaseRemoteConfigMgr::minLevelFailCount, seconds = FirebaseRemoteConfigMgr::bonusTime;
  // Whole groups of failures count: with 3 failures a group and 10 seconds each, 7 failures give 7
  // / 3 = 2 groups and 20 seconds. The test for less than 1 also keeps the division from a zero
  // divisor.
  return seconds < 0 || failures < 1 ? 0 : MultiplySaturated(GameData::GetLevelFailCount() / failures, seconds);
}

int LevelManager::GetDifficultyByLevel(int level) {
  const Shared<LevelDataWithCategory> rules = FirebaseRemoteConfigMgr::LevelDataWithCategory;
  const int difficulty = Ask(rules, level, &LevelDataWithCategory::GetDifficultyByLevel);
  return difficulty > 0 ? difficulty : 1;
}

std::string LevelManager::GetCategoryByLevel(int level) {
  const Shared<LevelDataWithCategory> rules = FirebaseRemoteConfigMgr::LevelDataWithCategory;
  return rules ? rules->GetCustomLevel(level + 1).GetCategoryByLevel(level + 1) : "";
}

// ---------------------------------------------------------------- the current level

std::optional<int> LevelManager::SpecialNumber(int level) const {
  // With 5 and 10 as first level and step, stored level 4 gives 0, level 14 gives 1, and level 9
  // is ordinary because 5 is no multiple of 10. A step below 1 leaves the first special level as
  // the sole one.
  const int beyond = level + 1 - firstSpecialLevel;
  if (firstSpecialLevel < 1 || beyond < 0) return {};
  if (beyond == 0) return 0;
  if (stepToNextSpecialLevel < 1 || beyond % stepToNextSpecialLevel != 0) return {};
  return beyond / stepToNextSpecialLevel;
}

bool LevelManager::IsSpecialLevel(int) const { return SpecialNumber(GameData::GetCurrentLevel()).has_value(); }

bool LevelManager::IsButterflyLevel() {
  const int period = FirebaseRemoteConfigMgr::ButterflyLevel;
  // A period of 0 turns these levels off and must be tested before the remainder is taken.
  return period != 0 && (GameData::GetCurrentLevel() + 1) % period == 0;
}

bool LevelManager::IsEggLevel() { return (GameData::GetCurrentLevel() + 1) % 10 == 0; }

void LevelManager::UpdateSpecialLevelDataFromFirebase() {
  const std::string text = FirebaseRemoteConfigMgr::specialLevel;
  Log::Info("UpdateSpecialLevelDataFromFirebase: " + text);
  const auto parts = Split(text, "|");
  // The text holds first level and step, as in "5|10". With another number of parts both values
  // stay; a part that is no number leaves just its own value as it was.
  if (parts.size() != 2) return;
  firstSpecialLevel = ParseInt(parts[0]).value_or(firstSpecialLevel);
  stepToNextSpecialLevel = std::max(ParseInt(parts[1]).value_or(stepToNextSpecialLevel), 0);
}
