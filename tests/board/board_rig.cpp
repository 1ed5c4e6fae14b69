/*
 * Advances frames until a condition holds, so that tests wait for the game's own progress:
 * StartGame gets to an idle home, and StartLevel goes on to a board that has finished spawning.
 */
#include "tests/board/board_rig.h"

#include "game/app/state_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "tests/home/quiet_home.h"

void BoardRig::RunUntil(const std::function<bool()>& done, double atMost) {
  for (double seconds = 0; !done(); seconds += kFrame) {
    if (seconds > atMost) throw std::runtime_error("it didn't happen in time");
    Frames();
  }
}

void BoardRig::StartGame(int level) {
  // Stored levels count from 0, so the players' level 8 is stored as 7.
  GameData::SetCurrentLevel(level - 1);
  if (isTaught)
    for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
  KeepHomeQuiet();
  Scene::Load(0);
  RunUntil([] { return StateManager::Initialized && !StateManager::I()->IsBusy(); });
}

void BoardRig::StartLevel(int level) {
  StartGame(level);
  StateManager::I()->LoadState("Game");
  Run(0.5);
  Root().StartNewLevel(false);
  RunUntil([] { return !Board()->IsSpawning(); });
}
