/*
 * Loops through levels without a player. HidePiles raises _readyToScreenshot once a level is
 * poured; ScreenshotLevels takes the flag, has ScreenShot draw the frame into its own target and
 * save it, then has LoadNextLevel advance the saved progress and start the next level, whose pour
 * raises the flag again.
 */
#include <filesystem>

#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/bitmap.h"
#include "engine/render/gpu/screen.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/flow/state_game.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"

// A tool for developers: with ScreenshotMode on, the game pours level after level and keeps a picture of each. `./drive` has it as the
// step `photograph`.

void GameLogicController::PlayRoutineScreenshot() {
  // Does nothing while a routine is held, so repeated calls can't start a second loop that would
  // compete for the flag.
  if (!_routine) _routine = StartRoutine(ScreenshotLevels());
}

Routine GameLogicController::ScreenshotLevels() {
  while (true) {
    co_await Constant::wait100ms;
    // Reading the flag also clears it, so one pour gives one picture, however often the loop comes
    // round.
    if (!std::exchange(_readyToScreenshot, false)) continue;
    co_await Constant::wait500ms;
    ScreenShot();
    co_await Constant::wait500ms;
    LoadNextLevel();
  }
}

void GameLogicController::ScreenShot() const {
  // Without graphics no picture is made, but the loop still moves on to the next level.
  if (!Window::Graphics()) return;
  gpu::Target target(Screen::Width(), Screen::Height(), {.samples = 4, .depth = true});
  FrameDrawing::DrawTo(target);
  const std::string folder = Files::Folder() + "/Screenshots";
  std::error_code error;
  // With an error code passed in, a failure here doesn't throw; it shows up as the failed save
  // below, which is logged.
  std::filesystem::create_directories(folder, error);
  // The name counts from 1, so level index 0 becomes level_1.jpeg.
  if (!gpu::SaveJpeg(target.Read(), Format("{0}/level_{1}.jpeg", folder, GameData::GetCurrentLevel() + 1)))
    Log::Error("No picture could be written to " + folder);
}

void GameLogicController::LoadNextLevel() {
  GameData::IncreaseLevel();
  if (NewPackController::HasPackToUnlock()) {
    NewPackController::IncreaseLevelProgressUnlockPack();
    if (NewPackController::GetLevelProgressUnlockPack() >= NewPackController::LevelsToUnlockNewPack()) {
      NewPackController::ResetLevelProgressUnlockPack();
      NewPackController::IncreaseTotalPackUnlocked();
      NewPackController::OnPackUnlock(GameManager::I()->currentLevel);
      // The total was raised above, so total minus 1 is the pack just unlocked: a total of 3 reads
      // packNames at index 2. The call to at() throws if there is no such name.
      ObjectLoader::I()->UpDateTempTemplates(NewPackController::packNames.at(static_cast<size_t>(NewPackController::GetTotalPackUnlocked() - 1)));
    }
  }
  StateBoosterSelection::OpenWhenRestart = true;
  StateBoosterSelection::LastScreen = "Pause";
  VormelLibs::UFO::UFOData::ResetUFOLevel();
  StateManager::I()->LoadPopup("StateBoosterSelect");
  // The popup gets 0.2 s before all popups are closed and the level starts.
  tween::Call(0.2f, [] {
    const auto navigator = StateManager::I();
    navigator->ExitPopUpAll();
    GameManager::I()->StartNewLevel(StateBoosterSelection::OpenWhenRestart);
    // Cleared only after StartNewLevel has been given OpenWhenRestart; clearing it earlier would
    // pass false.
    StateBoosterSelection::OpenWhenRestart = StateBoosterSelection::IsSkipLevel = StateBoosterSelection::IsFromHome = false;
    StateBoosterSelection::LastScreen = "";
    navigator->LoadState("Game");
    navigator->ClearSkeletonAnimationsInChildren();
    if (!navigator->StateGame) return;
    if (GameData::GetCurrentLevel() > 0) navigator->StateGame->ShowTimeProgress();
    navigator->StateGame->UpdateLevelText();
  });
}
