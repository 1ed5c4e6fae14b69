#include "tests/board/board_rig.h"

#include "game/app/state_manager.h"
#include "game/player/game_data.h"

void BoardRig::RunUntil(const std::function<bool()>& done, double atMost) {
  for (double seconds = 0; !done(); seconds += kFrame) {
    if (seconds > atMost) throw std::runtime_error("it didn't happen in time");
    Frames();
  }
}

void BoardRig::StartGame(int level) {
  GameData::SetCurrentLevel(level - 1);
  Scene::Load(0);
  RunUntil([] { return StateManager::Initialized && !StateManager::I()->IsBusy(); });
}

void BoardRig::StartLevel(int level) {
  StartGame(level);
  Root().StartNewLevel(false);
  RunUntil([] { return !Board()->IsSpawning(); });
  if (Board()->dragableObjects.empty()) {
    for (const std::string& line : Logged()) std::fprintf(stderr, "%s\n", line.c_str());
    std::fprintf(stderr, "%d kinds, %f s, walls %d\n", Board()->totalPair, Time::Game(), (int)RoutineCount());
    throw std::runtime_error("the board stayed empty");
  }
}
