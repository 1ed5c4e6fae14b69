#pragma once

#include "game/core/singletons.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"

// Sizes and times of levels by rules instead of the level table, and what kind of level is due. Levels are stored ones: the first is 0.
class LevelManager : public SceneSingleton<LevelManager> {
  COMPONENT(LevelManager, Component)

 public:
  int GetObjectCountByLevel(int level) const;
  static int GetDefaultObjectCountByLevel(int level);
  float GetTimeByLevel(int level) const;   // seconds, with the bonus for repeated failures
  static int GetBonusTime();
  static int GetDifficultyByLevel(int level);
  static std::string GetCategoryByLevel(int level);

  // ---------------------------------------------------------------- the current level
  bool IsSpecialLevelEnable() const { return firstSpecialLevel > 0; }
  bool IsSpecialLevel(int offset = 0) const;   // the offset changes nothing
  static bool IsButterflyLevel();
  static bool IsEggLevel();

  void UpdateSpecialLevelDataFromFirebase();
  int FirstSpecialLevel() const { return firstSpecialLevel; }
  int StepToNextSpecialLevel() const { return stepToNextSpecialLevel; }
  static const std::vector<int>& ObjectCountSpecialArray() { return objectCountSpecialArray; }
  static const std::vector<int>& SpecialPackIndexes() { return specialPackIndexes; }

  Ref<LevelDifficultyRewardUtils> DifficultyRewardUtils;

 protected:
  void OnCreate() override;

 private:
  std::optional<int> SpecialNumber(int level) const;   // 0 for the first special level; none for ordinary ones

  static const std::vector<int> specialPackIndexes, objectCountSpecialArray;

  int firstSpecialLevel = 5;   // players' numbers; 0 turns special levels off
  int stepToNextSpecialLevel = 10;
};
