/*
 * Registers a tutorial rule that is due on levels whose table record has a hidden percentage above
 * zero. The switch for the level table is tested first, so the record isn't looked up while the
 * older rules are in use.
 */
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/local_model_manager.h"
#include "game/player/tutorial_rule.h"

namespace {
const Registry<TutorialRule>::Entry kHiddenObjects("HiddenObject", {.IsDue = [](int level) {
                                                     return LevelDifficultyThemeContainer::UseLevelConfig &&
                                                            LocalModelManager::Instance()->LevelDataModel->GetBean(level)->HiddenPercent > 0;
                                                   }});
}
