/*
 * Works out what the stars and the hard-level badge show among the things at stake. The base class
 * calls UpdateUI at each enabling; the star entries read the count of the running game, the badge
 * asks the tag UI. Panel and badge also keep ignoreLayout in step, so a hidden entry takes no
 * room.
 */
#include "game/flow/lose_items/lose_items.h"

#include "game/app/state_manager.h"
#include "game/flow/state_game.h"
#include "game/levels/difficulty/level_difficulty_tag_ui.h"

DESCRIBE(LoseStarPanel, FIELDS(targetItem, layoutElement) INTERFACE)
DESCRIBE(LoseStarText, FIELDS(targetItem) INTERFACE)
DESCRIBE(LoseTagHardLevel, FIELDS(targetItem, layoutElement, difficultyTagUI) INTERFACE)

static int StarCount() {
  const Ref<StateGame>& game = StateManager::I()->StateGame;
  return game ? game->StarCount : 0;
}

void LoseStarPanel::Reset() {
  BaseLoseItem::Reset();
  layoutElement = TryGet<LayoutElement>();
}
void LoseStarPanel::UpdateUI() {
  const bool any = StarCount() >= 1;
  // Only the children are switched. The target is by default this component's own node, and
  // OnEnable couldn't refresh a node that had switched itself off.
  for (const Ref<Node>& child : targetItem->Children()) child->SetActive(any);
  if (layoutElement) layoutElement->ignoreLayout = !any;
}

void LoseStarText::UpdateUI() { targetItem->SetText(StarCount()); }

void LoseTagHardLevel::Reset() {
  BaseLoseItem::Reset();
  layoutElement = TryGet<LayoutElement>();
}
void LoseTagHardLevel::UpdateUI() {
  const bool isShown = LevelDifficultyTagUI::WillShowTagUI();
  difficultyTagUI->SetActive(isShown);
  if (isShown) {
    difficultyTagUI->Init(true, false);
    difficultyTagUI->PlayAnimation();
  }
  if (layoutElement) layoutElement->ignoreLayout = !difficultyTagUI->GetNode()->ActiveSelf();   // a tag that multiplies nothing hides itself
}
