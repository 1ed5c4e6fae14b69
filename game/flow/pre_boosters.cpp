/*
 * Carries the boosters chosen before a level onto the board, and keeps their buttons current.
 * TakeAlong copies the choice into the board's flags; Drop undoes it for the given kinds if the
 * remote setting allows.
 */
#include "game/flow/pre_boosters.h"

#include "game/board/buttons/booster_button_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/constant.h"

void PreBoosters::UpdateUI() {
  for (const BoosterType type : All) BoosterButtonManager::UpdateUI(type);
}

// Never ends by itself: whoever starts it must stop it.
Routine PreBoosters::KeepUpToDate() {
  for (;;) {
    UpdateUI();
    co_await Constant::wait500ms;
  }
}

void PreBoosters::TakeAlong() {
  // The checks all run before the first flag is read, so the board gets the state they leave.
  for (const BoosterType type : All) BoosterTypeExtensions::CheckUsingBooster(type);
  const auto board = GameLogicController::I();
  board->ExtraBoxActivated = BoosterTypeExtensions::IsActive(BoosterType::ExtraBox);
  board->MagnetActivated = BoosterTypeExtensions::IsActive(BoosterType::Magnet);
  board->ExtraTimeActivated = BoosterTypeExtensions::IsActive(BoosterType::ExtraTime);
}

void PreBoosters::Drop(std::span<const BoosterType> kinds) {
  if (!FirebaseRemoteConfigMgr::ResetSelectPrebooster) return;
  for (const BoosterType type : kinds)
    if (BoosterTypeExtensions::IsActive(type)) BoosterTypeExtensions::SetActive(type, false, true);
}
