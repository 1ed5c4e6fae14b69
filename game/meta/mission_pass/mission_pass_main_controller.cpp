#include "game/meta/mission_pass/mission_pass_main_controller.h"

#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/flow/constant.h"
#include "game/levels/level_rule.h"

DESCRIBE(MissionPassManager)
DESCRIBE(MissionPassMainController)

static void Count(const LevelRule::Won& level) {
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  if (!pass || !pass->IsMatchCondition()) return;
  if (pass->IsCompleteAllCheckPoint())
    pass->IncreaseBonusBankLevel(level.multiplier);
  else if (!pass->IsNotEnoughLevel())
    pass->CountTempData(MissionType::Level, level.multiplier, "");
  else
    return;
  DelegateButtonManager::IncreaseValue("mission_pass", level.multiplier);
}
static const Registry<LevelRule>::Entry kLevels("mission pass", {.OnWon = &Count});
