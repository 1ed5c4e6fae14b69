/*
 * Animates the step that the last won level adds to the unlock bar, then moves on to the NewPack
 * popup. OnEnter reads the counters once, draws the bar one level back and lets tweens carry it
 * forward. When the bar is due to be full, UnlockNextPack changes the stored progress before the
 * animation has played.
 */
#include "game/levels/packs/state_new_pack_progress.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/flow/game_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"

DESCRIBE(StateNewPackProgress, FIELDS(ProgressParent, ProgressCvg, ProgressImage, ProgressText))

void StateNewPackProgress::OnCreate() { ProgressParent->SetSizeDelta({0, 10}); }

void StateNewPackProgress::OnEnter(bool isAnim) {
  _canvasGroup->SetAlpha(1);
  GameState::OnEnter(isAnim);
  const auto needed = static_cast<float>(NewPackController::LevelsToUnlockNewPack());
  // Progress is capped at the full bar. With 5 levels needed and 3 won, the bar runs from 2/5 to
  // 3/5, that is from 40 to 60 percent.
  const float won = std::min(static_cast<float>(NewPackController::GetLevelProgressUnlockPack()), needed);   // more when the app once ended here
  ShowProgress((won - 1) / needed);
  ProgressParent->SetSizeDelta({2000, 0});
  tween::Size(ProgressParent, {2000, 155.5273f}, 0.3f);
  ProgressCvg->SetAlpha(0);
  tween::Fade(ProgressCvg, 1, 0.3f).Delay(0.3f);

  // The reset inside doesn't disturb the bar, because needed and won are local copies taken
  // earlier.
  if (won >= needed) UnlockNextPack();   // now: whoever leaves the game here keeps it
  tween::Number((won - 1) / needed, won / needed, 1, [this](float part) { ShowProgress(part); }).Delay(1).Target(this);
  // The bar waits 1 second and fills for 1, so it has finished before the window closes at 2.2.
  tween::Call(2.2f, [this] {
    Close();
    StateManager::I()->LoadPopup("NewPack");
  }).Target(this);
}

void StateNewPackProgress::UnlockNextPack() {
  NewPackController::ResetLevelProgressUnlockPack();
  // Must come before the name is looked up below, as the new total minus one is the index of the
  // new pack.
  NewPackController::IncreaseTotalPackUnlocked();
  NewPackController::OnPackUnlock(GameManager::I()->currentLevel);
  if (const auto loader = ObjectLoader::I())
    loader->UpDateTempTemplates(NewPackController::packNames.at(static_cast<size_t>(NewPackController::GetTotalPackUnlocked() - 1)));
}

void StateNewPackProgress::ShowProgress(float part) {
  ProgressImage->SetFillAmount(part);
  // Rounds to the nearest whole number: 2/3 shows as 67, where the cast alone would cut it to 66.
  ProgressText->SetText("%" + ToText(static_cast<int>(std::nearbyint(part * 100))));
}

void StateNewPackProgress::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Fade(_canvasGroup, 0, DurationOut()).Unscaled();
}
