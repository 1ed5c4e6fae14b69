/*
 * Hooks the race into the level rules through a static registry entry. A win or a loss is passed
 * on as one bool, and the same entry answers whether a loss has steps to take away.
 */
#include "game/meta/space_mission/space_mission_sync_to_main.h"

#include "game/levels/level_rule.h"

DESCRIBE(SpaceMissionSyncToMain)

static void Lose() { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(false); }
static bool LoseUnseen() {
  if (SpaceMissionSyncToMain::Exists() && !SpaceMissionSyncToMain::IsInitialized()) return false;
  Log::Info("ResetSpaceMission");
  Lose();
  return true;
}
static bool HasSteps() {
  if (!SpaceMissionSyncToMain::Exists()) return false;
  const int step = SpaceMissionSyncToMain::GetCurrentStep();
  // At step 0 there is nothing to lose yet, and with all steps done, say 5 of 5, the answer is
  // false too.
  return step >= 1 && step != SpaceMissionSyncToMain::GetTotalStepInStage();
}
static const Registry<LevelRule>::Entry kSteps(
    "space mission",
    {.OnWon = [](const LevelRule::Won&) { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(true); }, .OnLost = &Lose, .OnLostUnseen = &LoseUnseen, .HasToLose = &HasSteps});
