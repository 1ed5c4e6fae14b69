#pragma once

#include "game/levels/difficulty/level_difficulty_themes.h"

// What neither a colour nor a sprite can change. Looks: 0 normal, 1 hard, 2 super, 3 the special levels of the older rules.
class LevelDifficultyLook : public LevelDifficultyTheme {
  COMPONENT(LevelDifficultyLook, LevelDifficultyTheme)

 public:
  void UpdateDifficultyUI() override { UpdateUIByState(CurrentState()); }
  void UpdateUIByState(int state) override;
  void SetUIState(int state) override;

 protected:
  virtual void Show(int /*look*/) {}
};

// Gives the text beside it the style that goes with the difficulty, outline and all.
class LevelDifficultyStyleTheme : public LevelDifficultyLook {
  COMPONENT(LevelDifficultyStyleTheme, LevelDifficultyLook)

 protected:
  void Show(int look) override;

 private:
  std::vector<std::string> styles;
};

// Shows only the child with the number of the look. Without one it takes no room in a layout.
class LevelDifficultyChildTheme : public LevelDifficultyLook {
  COMPONENT(LevelDifficultyChildTheme, LevelDifficultyLook)

 protected:
  void Show(int look) override;
};
