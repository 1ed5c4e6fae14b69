#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

struct LevelDifficultyRewardColorData {
  Colour stringRewardColor, descriptionTxtColor, bannerColor;
  RECORD(LevelDifficultyRewardColorData)
};

struct LevelDifficultyRewardUIData {
  Shared<Sprite> TagSprite;
  LevelDifficultyRewardColorData ColorData;
  int MultiplyValue = 0;
};

// What a win is multiplied by, more as long as the level was never lost, and the badge that says so. Levels are players' numbers.
class LevelDifficultyRewardUtils : public Component {
  COMPONENT(LevelDifficultyRewardUtils, Component)

 public:
  static bool IsFirstTry(int level);
  static int GetWinRewardByLevel(int level);   // at least 1
  static int WinMultiplier(int level);         // the same where the badge shows, else 1
  LevelDifficultyRewardUIData GetTagDataByLevel(int level, bool needFailTag) const;
  static void SetFirstTryLevelFail();   // the level that is played next
  static bool WillShowTag();
  static bool WillShowTagAtLevel(int level);

 private:
  static int RewardOf(int level);   // as the level table has it

  Shared<Sprite> m2TagSprite, m3TagSprite, m4TagSprite, m5TagSprite, m6TagSprite, mFailTagSprite;
  LevelDifficultyRewardColorData m2TagColor, m3TagColor, m4TagColor, m5TagColor, m6TagColor, mFailTagColor;
};
