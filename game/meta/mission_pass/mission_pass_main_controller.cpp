/*
 * Keeps one manager for each event key and credits won levels to the pass.
 */
#include "game/meta/mission_pass/mission_pass_main_controller.h"

#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/constant.h"
#include "game/levels/level_rule.h"

DESCRIBE(MissionPassMainController)

void MissionPassMainController::AddManager(const std::string& eventKey, Ref<MissionPassManager> manager) {
  // The first manager for a key stays and later ones are ignored, unless the place is empty.
  Ref<MissionPassManager>& place = _missionPassManagers[eventKey];
  if (!place) place = std::move(manager);
}
Ref<MissionPassManager> MissionPassMainController::GetManager(const std::string& eventKey) const {
  const auto found = _missionPassManagers.find(eventKey);
  return found == _missionPassManagers.end() ? nullptr : found->second;
}

// Won levels only wait here. They climb the ladder before the player's eyes, when he opens the pass.
static void Count(const LevelRule::Won& level) {
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  if (!pass || !pass->IsMatchCondition()) return;
  Log::Info(Format("WinReward multiply for Mission Pass: {0}", level.multiplier));
  // Once all checkpoints are done, levels go to the bonus bank without a look at the required
  // level. Below that level nothing counts, and the return keeps the button's number unchanged
  // too. Otherwise a win with multiplier 3 adds 3 to both the waiting data and the button.
  if (pass->IsCompleteAllCheckPoint())
    pass->IncreaseBonusBankLevel(level.multiplier);
  else if (!pass->IsNotEnoughLevel())
    pass->CountTempData(MissionType::Level, level.multiplier, "");
  else
    return;
  DelegateButtonManager::IncreaseValue("mission_pass", level.multiplier);
}
static const Registry<LevelRule>::Entry kLevels("mission pass", {.OnWon = &Count});
