/*
 * Keeps the registered difficulty themes by id and passes each request on to four kinds in turn:
 * colours, sprites, texts and looks. A new kind that derives from none of these needs its own line
 * in all three methods.
 */
#include "game/levels/difficulty/level_difficulty_theme_container.h"

#include "game/levels/difficulty/level_difficulty_looks.h"

// Registering the same theme again replaces its entry, so it is not held twice.
void LevelDifficultyThemeContainer::Register(Ref<LevelDifficultyTheme> theme) { (*themes)[theme.Id()] = theme; }
// Removing an id that is not there changes nothing.
void LevelDifficultyThemeContainer::UnRegister(Ref<LevelDifficultyTheme> theme) { themes->erase(theme.Id()); }

void LevelDifficultyThemeContainer::UpdateUI() {
  UpdateUI<LevelDifficultyColorTheme>();
  UpdateUI<LevelDifficultySpriteTheme>();
  UpdateUI<LevelDifficultyTextTheme>();
  UpdateUI<LevelDifficultyLook>();
}

void LevelDifficultyThemeContainer::UpdateUIByState(int state) {
  UpdateUIByState<LevelDifficultyColorTheme>(state);
  UpdateUIByState<LevelDifficultySpriteTheme>(state);
  UpdateUIByState<LevelDifficultyTextTheme>(state);
  UpdateUIByState<LevelDifficultyLook>(state);
}

void LevelDifficultyThemeContainer::SetUIState(int state) {
  SetUIState<LevelDifficultyColorTheme>(state);
  SetUIState<LevelDifficultySpriteTheme>(state);
  SetUIState<LevelDifficultyTextTheme>(state);
  SetUIState<LevelDifficultyLook>(state);
}
