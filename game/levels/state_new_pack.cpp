/*
 * Popup for a newly unlocked pack that plays a sound on opening and leads on to the Clear popup
 * when confirmed. The sound and the pack's name are virtual, so a seasonal window can replace
 * them.
 */
#include "game/levels/state_new_pack.h"

#include "engine/ui/raw_image.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/state_clear.h"
#include "game/levels/new_pack_controller.h"

DESCRIBE(StateNewPack, FIELDS(image) OPERATIONS(OnOKClicked))

void StateNewPack::OnEnter(bool isAnim) {
  PlaySoundOpen();
  GameState::OnEnter(isAnim);
}

void StateNewPack::OnExit(bool isAnim) { GameState::OnExit(isAnim); }

void StateNewPack::PlaySoundOpen() { AudioSystem::playEffect("Achievement 2"); }

// Pack counts start at 1 and indexes at 0, so with 3 unlocked this is packNames[2].
std::string StateNewPack::GetPackName() const {
  return NewPackController::packNames.at(static_cast<size_t>(NewPackController::GetTotalPackUnlocked() - 1));
}

void StateNewPack::OnOKClicked() {
  StateClear::ShouldShowNewPackPart = false;
  StateManager::I()->ExitPopUp();
  StateManager::I()->LoadPopup("Clear");
}
