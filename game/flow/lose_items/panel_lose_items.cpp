/*
 * Decides whether there is anything to lose, and sizes the panel that lists it. The static checks
 * ask for stars, the badge and the level rules; WillShow adds the panel's own height, and Show
 * opens it. ItemCount reads ignoreLayout, so the entries must be up to date before UpdateUI.
 */
#include "game/flow/lose_items/panel_lose_items.h"

#include "engine/time/tween.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/state_manager.h"
#include "game/flow/state_game.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/level_rule.h"
#include "game/player/game_data.h"

namespace LoseItem {

DESCRIBE(PanelLoseItems, FIELDS(mainPanel, layoutElements) INTERFACE)

static int LostLevel() { return GameData::GetCurrentLevel() + 1; }

int PanelLoseItems::ItemCount() const {
  return static_cast<int>(std::count_if(layoutElements.begin(), layoutElements.end(), [](const auto& item) { return !item->ignoreLayout; }));
}
// Five or more entries shrink to 85 percent; four still stand at full size.
void PanelLoseItems::UpdateUI() { mainPanel->SetLocalScale(Vec3::All(ItemCount() > 4 ? 0.85f : 1)); }
void PanelLoseItems::Show() { tween::Size(this, GetVisibleSize(), 0.3f).Ease(Ease::OutBack); }
bool PanelLoseItems::WillShow(bool checkSize) { return (!checkSize || GetNode()->Size().y == 0) && AnyCollectedItem(); }

bool PanelLoseItems::AnyCollectedItem() { return HasCollectedStars() || WillShowTagUI() || Registry<LevelRule>::Any(&LevelRule::HasToLose); }
bool PanelLoseItems::HasCollectedStars() {
  const Ref<StateGame>& game = StateManager::I()->StateGame;
  return game && game->StarCount > 0;
}
bool PanelLoseItems::WillShowTagUI() {
  using Tag = LevelDifficultyRewardUtils;
  // Levels are stored from 0 but asked for from 1: a current level of 9 asks about level 10. The
  // badge counts as a loss only on the first try and with a reward above 1.
  return Tag::WillShowTagAtLevel(LostLevel()) && Tag::IsFirstTry(LostLevel()) && Tag::GetWinRewardByLevel(LostLevel()) > 1;
}

}   // namespace LoseItem
