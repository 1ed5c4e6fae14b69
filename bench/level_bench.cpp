#include <benchmark/benchmark.h>

#include <ctime>
#include <filesystem>
#include <numeric>

#include "engine/device/files.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/device/window.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/minigames/framework/mini_game_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "services/service.h"
#include "tests/home/quiet_home.h"

// A whole level of some 180 toys in the real game: the tap on Play, the pour, the heap at rest. Run it in the project's folder.

namespace {

constexpr double kFrame = 1.0 / 60;

double Seconds(clockid_t clock) {
  timespec now;
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

double MostInASecond(const std::vector<double>& frames) {   // of 60
  double most = 0;
  for (auto from = frames.begin(); frames.end() - from >= 60; ++from) most = std::max(most, std::accumulate(from, from + 60, 0.0));
  return most;
}

void StartGame() {
  Log::SetPrinting(false);
  Assets::SetFolders(Assets::FoldersOfProgram());
  const auto folder = std::filesystem::temp_directory_path() / "quinberry-bench";
  std::filesystem::remove_all(folder);
  Files::SetFolder(folder.string());
  Frame::Restart();
  Services::SetAttended(false);   // nobody is there to answer a form
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  Screen::Set(540, 960, 210);
  GameData::SetCurrentLevel(54);
  for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
  KeepHomeQuiet();   // a popup over the heap would be what is measured
  Scene::Load(0);
  while (!StateManager::Initialized || StateManager::I()->IsBusy()) Frame::Run(kFrame);
  for (int i = 0; i < 60; i++) Frame::Run(kFrame);
  StateManager::I()->LoadState("Game");
  for (int i = 0; i < 60; i++) Frame::Run(kFrame);
}

// Without drawing, in time of the processor: half of each frame belongs to others.
void LevelReckoned(benchmark::State& state) {
  StartGame();
  for (auto _ : state) {
    double before = Seconds(CLOCK_THREAD_CPUTIME_ID);
    GameManager::I()->StartNewLevel(false);
    state.counters["ms to start"] = (Seconds(CLOCK_THREAD_CPUTIME_ID) - before) * 1e3;
    double slowest = 0, pour = 0;
    int frames = 0;
    for (; GameLogicController::I()->IsSpawning(); frames++) {
      before = Seconds(CLOCK_THREAD_CPUTIME_ID);
      Frame::Run(kFrame);
      const double took = (Seconds(CLOCK_THREAD_CPUTIME_ID) - before) * 1e3;
      pour += took;
      slowest = std::max(slowest, took);
    }
    for (int i = 0; i < 240; i++) Frame::Run(kFrame);
    before = Seconds(CLOCK_THREAD_CPUTIME_ID);
    for (int i = 0; i < 60; i++) Frame::Run(kFrame);
    state.counters["ms a frame at rest"] = (Seconds(CLOCK_THREAD_CPUTIME_ID) - before) * 1e3 / 60;
    state.counters["ms a frame of the pour"] = pour / frames;
    state.counters["ms slowest"] = slowest;
    state.counters["toys"] = static_cast<double>(GameLogicController::I()->dragableObjects.size());
  }
}
BENCHMARK(LevelReckoned)->Unit(benchmark::kMillisecond)->Iterations(1);

void LevelDrawn(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  if (!Window::Open({.visible = false}, why)) return state.SkipWithError(why.c_str());
  StartGame();
  auto window = std::make_unique<gpu::Target>(540, 960, gpu::Target::Options{.samples = 1, .depth = true});
  const auto draw = [&] {
    Frame::Run(kFrame);
    FrameDrawing::DrawWindow(*window);
    benchmark::DoNotOptimize(window->Read().pixels.data());   // waits until it is done
  };
  for (auto _ : state) {
    GameManager::I()->StartNewLevel(false);
    std::vector<double> times, work;
    while (GameLogicController::I()->IsSpawning()) {
      const double before = Seconds(CLOCK_MONOTONIC), worked = Seconds(CLOCK_PROCESS_CPUTIME_ID);
      draw();
      times.push_back(Seconds(CLOCK_MONOTONIC) - before);
      work.push_back(Seconds(CLOCK_PROCESS_CPUTIME_ID) - worked);
    }
    state.counters["frames a second of the pour"] = 60 / MostInASecond(times);
    state.counters["ms of all cores for one of them"] = MostInASecond(work) / 60 * 1e3;   // tells more on a machine that is busy
    for (int i = 0; i < 600; i++) Frame::Run(kFrame);
    for (int i = 0; i < 10; i++) draw();
    const double before = Seconds(CLOCK_PROCESS_CPUTIME_ID);
    int drawn = 0;
    for (int i = 0; i < 180; i++) {
      Frame::Run(kFrame);
      drawn += FrameDrawing::DrawWindow(*window);
    }
    state.counters["frames drawn in 3 s"] = drawn;
    state.counters["% of a core at rest"] = (Seconds(CLOCK_PROCESS_CPUTIME_ID) - before) / 3 * 100;
  }
  window = nullptr;   // while there is something to free it from
  Window::Close();
}
BENCHMARK(LevelDrawn)->Unit(benchmark::kMillisecond)->Iterations(1);

// The race rolls, and the shelf of goods sort turns under the finger: each frame is another picture.
void SideGameDrawn(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  if (!Window::Open({.visible = false}, why)) return state.SkipWithError(why.c_str());
  StartGame();
  for (const char* taught : {"mini_game_mini_002_isTheFirstTimePlayingGS", "mini_game_mini_001_played_tutorial"}) Store::SetInt(taught, 1);
  Scene::FindFirst<MiniGameManager>()->Load({{"level", 1}, {"game_index", static_cast<int>(state.range(0))}});
  StateManager::I()->LoadState("MiniGame");
  for (const Vec2 tap : {Vec2(270, 388), Vec2(270, 620)}) {   // the button below the goal; a toy, which sets the board rolling
    for (int i = 0; i < 360; i++) Frame::Run(kFrame);
    for (const bool isDown : {true, false}) Input::ReportPointer(tap, isDown), Frame::Run(kFrame), Frame::Run(kFrame);
  }
  auto window = std::make_unique<gpu::Target>(540, 960, gpu::Target::Options{.samples = 1, .depth = true});
  for (auto _ : state) {
    std::vector<double> times, work;
    for (int i = 0; i < 180; i++) {
      const double before = Seconds(CLOCK_MONOTONIC), worked = Seconds(CLOCK_PROCESS_CPUTIME_ID);
      Input::ReportPointer({static_cast<float>(100 + i * 2), 150}, true);
      Frame::Run(kFrame);
      FrameDrawing::DrawWindow(*window);
      benchmark::DoNotOptimize(window->Read().pixels.data());
      times.push_back(Seconds(CLOCK_MONOTONIC) - before);
      work.push_back(Seconds(CLOCK_PROCESS_CPUTIME_ID) - worked);
    }
    state.counters["frames a second"] = 60 / MostInASecond(times);
    state.counters["ms of all cores for one of them"] = MostInASecond(work) / 60 * 1e3;
  }
  window = nullptr;   // while there is something to free it from
  Window::Close();
}
BENCHMARK(SideGameDrawn)->ArgName("game")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->Iterations(1);

}   // namespace
