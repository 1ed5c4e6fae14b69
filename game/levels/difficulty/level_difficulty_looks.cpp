/*
 * Turns a difficulty state into the number of a look and applies it as a text style or as the one
 * visible child.
 */
#include "game/levels/difficulty/level_difficulty_looks.h"

DESCRIBE(LevelDifficultyLook)
DESCRIBE(LevelDifficultyStyleTheme, FIELDS(styles))
DESCRIBE(LevelDifficultyChildTheme)

void LevelDifficultyLook::UpdateUIByState(int state) { Show(state == kRuleBased ? IndexBySpecialLevel() : static_cast<int>(DifficultyOfLevel())); }
// Here the state itself names the look, with kNormal as look 0; the rule-based state still asks
// the level.
void LevelDifficultyLook::SetUIState(int state) { Show(state == kRuleBased ? IndexBySpecialLevel() : state - kNormal); }

void LevelDifficultyStyleTheme::Show(int look) {
  // A look without a style, negative ones included, leaves the text as it is.
  if (std::in_range<size_t>(look) && static_cast<size_t>(look) < styles.size()) Get<Text>()->SetStyle(styles[static_cast<size_t>(look)]);
}

void LevelDifficultyChildTheme::Show(int look) {
  const std::vector<Ref<Node>> children = GetNode()->Children();
  for (const Ref<Node>& child : children) child->SetActive(child->SiblingIndex() == look);
  // A chosen child that has no children of its own also counts as empty, so it takes no room.
  const bool isEmpty = look >= static_cast<int>(children.size()) || children[static_cast<size_t>(look)]->ChildCount() == 0;
  if (const auto element = TryGet<LayoutElement>()) element->ignoreLayout = isEmpty;
}
