/*
 * Dresses images and texts by the difficulty of the level that is played next. A part registers
 * itself with LevelDifficultyThemeContainer when it is created and leaves when it is destroyed, so
 * the container can reach it without knowing its screen. UpdateUIByState reads the state as a mode
 * and takes the look from the level's record, while SetUIState takes the look from the state
 * itself. After the value is set, the button's tint or the part's visibility is brought in line
 * with it.
 */
#include "game/levels/difficulty/level_difficulty_themes.h"

#include "game/app/buttons/g_button.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/player/game_data.h"

DESCRIBE(LevelDifficultyTheme)
DESCRIBE(LevelDifficultyColorTheme, FIELDS_NOT_STORED(listThemeItemLevelDifficulty, targetItem, gButton))
DESCRIBE(LevelDifficultySpriteTheme, FIELDS_NOT_STORED(listThemeItemLevelDifficulty, targetItem, layoutElement))
DESCRIBE(LevelDifficultyTextTheme, FIELDS_NOT_STORED(listThemeItemLevelDifficulty, targetItem, layoutElement, listThemeItemLevelDifficultyByColor))

namespace {

constexpr int kSpecialLook = 3;

// Which item a state of the level table means; none for any other state.
std::optional<int> IndexOfState(int state) {
  // State 3 gives 3 - 2 = 1, the second item. kRuleBased gives -1, and a number that
  // LevelDifficulty does not name ends as none instead of an index.
  const int index = state - LevelDifficultyTheme::kNormal;
  return IsNamed(static_cast<LevelDifficulty>(index)) ? std::optional(index) : std::nullopt;
}

}   // namespace

void LevelDifficultyTheme::OnCreate() { LevelDifficultyThemeContainer::Register(this); }
void LevelDifficultyTheme::OnDestroy() { LevelDifficultyThemeContainer::UnRegister(this); }

LevelDifficulty LevelDifficultyTheme::DifficultyOfLevel() {
  // The stored level is one below the table's number, so 0 asks for level 1. GetBean never returns
  // null, so the difficulty can be read directly.
  return LocalModelManager::Instance()->LevelDataModel->GetBean(GameData::GetCurrentLevel() + 1)->Difficulty;
}

int LevelDifficultyTheme::IndexBySpecialLevel() {
  const auto manager = LevelManager::I();
  // With no level manager, or while an old save is forced to load, the look is item 0.
  return manager && manager->IsSpecialLevel(0) && !GameData::IsForceLoadOldSaveGame() ? kSpecialLook : 0;
}

int LevelDifficultyTheme::CurrentState() { return LevelDifficultyThemeContainer::UseLevelConfig ? kNormal : kRuleBased; }

// ---------------------------------------------------------------- colours

void LevelDifficultyColorTheme::UpdateUIByState(int state) {
  if (!IsTargetItemNotNull() || !HasItem()) return;
  if (state == kRuleBased) {
    targetItem.target->SetColour(GetItemByIndex(IndexBySpecialLevel()));
  } else if (IndexOfState(state)) {
    // The state has only chosen the mode: UpdateDifficultyUI passes kNormal, and a hard level
    // still gets the hard colour.
    const LevelDifficulty difficulty = DifficultyOfLevel();
    Log::Info("Use level config: true, difficulty: " + ToText(difficulty));
    if (IsNamed(difficulty)) targetItem.target->SetColour(GetItemByIndex(static_cast<int>(difficulty)));
  }
  RebuildTint();
}

void LevelDifficultyColorTheme::SetUIState(int state) {
  if (!IsTargetItemNotNull() || !HasItem()) return;
  if (state == kRuleBased)
    targetItem.target->SetColour(GetItemByIndex(IndexBySpecialLevel()));
  else if (const auto index = IndexOfState(state))
    targetItem.target->SetColour(GetItemByIndex(*index));
  RebuildTint();
}

void LevelDifficultyColorTheme::RebuildTint() {
  // Looked up at first need and then kept; while there is no button, each call looks again.
  if (!gButton) gButton = TryGet<GButton>();
  if (gButton) gButton->InitTintGraphics(true);
}

// ---------------------------------------------------------------- sprites

void LevelDifficultySpriteTheme::UpdateUIByState(int state) {
  if (!IsTargetItemNotNull() || !HasItem()) return;
  Log::Info("UpdateUIByState: " + ToText(state));
  if (state == kRuleBased) {
    targetItem.target->SetSprite(GetItemByIndex(IndexBySpecialLevel()));
    // An index past the end of the list yields an empty sprite, and the image is then disabled.
    targetItem.target->SetEnabled(static_cast<bool>(targetItem.target->Sprite()));
  } else if (IndexOfState(state)) {
    const LevelDifficulty difficulty = DifficultyOfLevel();
    // A difficulty without a name leaves the old sprite in place, and ShowBySprite judges by that
    // one.
    if (IsNamed(difficulty)) targetItem.target->SetSprite(GetItemByIndex(static_cast<int>(difficulty)));
    ShowBySprite();
  }
}

void LevelDifficultySpriteTheme::SetUIState(int state) {
  if (!IsTargetItemNotNull() || !HasItem()) return;
  if (state == kRuleBased)
    targetItem.target->SetSprite(GetItemByIndex(IndexBySpecialLevel()));
  else if (const auto index = IndexOfState(state))
    targetItem.target->SetSprite(GetItemByIndex(*index));
  ShowBySprite();
}

void LevelDifficultySpriteTheme::ShowBySprite() {
  const bool hasSprite = static_cast<bool>(targetItem.target->Sprite());
  targetItem.target->SetEnabled(hasSprite);
  if (layoutElement) layoutElement->ignoreLayout = !hasSprite;
  SetActiveTarget(hasSprite);
}

void LevelDifficultySpriteTheme::SetActiveTarget(bool isActive) {
  if (IsTargetItemNotNull()) targetItem.target->SetActive(isActive);
}

// ---------------------------------------------------------------- texts

void LevelDifficultyTextTheme::UpdateUIByState(int state) {
  if (!IsTargetItemNotNull()) return;
  // The older rules have no texts, so the part is hidden and its text stays as it was.
  if (state == kRuleBased) return Hide(true);
  if (!IndexOfState(state)) return;
  const LevelDifficulty difficulty = DifficultyOfLevel();
  // With an empty list the text already there stays, and ShowByText decides by it.
  if (HasItem() && IsNamed(difficulty)) targetItem.target->SetText(GetItemByIndex(static_cast<int>(difficulty)));
  ColourByDifficulty();
  ShowByText();
}

void LevelDifficultyTextTheme::SetUIState(int state) {
  if (!IsTargetItemNotNull()) return;
  if (state == kRuleBased)
    targetItem.target->SetText("");
  else if (const auto index = IndexOfState(state))
    targetItem.target->SetText(GetItemByIndex(*index));
  ColourByDifficulty();
  ShowByText();
}

void LevelDifficultyTextTheme::ColourByDifficulty() {
  const LevelDifficulty difficulty = DifficultyOfLevel();
  // Other difficulties keep the present colour. The colour list is indexed like the texts, so it
  // needs entries for Hard and Super: a missing one gives Colour(0, 0, 0, 0).
  if (difficulty == LevelDifficulty::Hard || difficulty == LevelDifficulty::Super)
    targetItem.target->SetColour(ItemOf(listThemeItemLevelDifficultyByColor, static_cast<int>(difficulty)));
}

// A text of nothing but blanks counts as empty.
void LevelDifficultyTextTheme::ShowByText() { Hide(Trim(targetItem.target->GetText()).empty()); }

void LevelDifficultyTextTheme::Hide(bool isHidden) {
  if (layoutElement) layoutElement->ignoreLayout = isHidden;
  // Only the children are switched, so the node that carries this component keeps its own active
  // state.
  for (const Ref<Node>& child : GetNode()->Children()) child->SetActive(!isHidden);
}
