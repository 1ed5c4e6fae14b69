#include <benchmark/benchmark.h>

#include <cstdlib>

#include "bench/resident.h"
#include "engine/device/window.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"

// From the start of the program to its first drawn frame, and to the home screen. Run it alone and in the project's folder: what has run
// before has warmed up much of it. $QUINBERRY_DATA should name an empty folder.

static void FirstFrame(benchmark::State& state) {
  Log::SetPrinting(false);
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  for (auto _ : state) {
    Assets::SetFolders(Assets::FoldersOfProgram());
    std::string why;
    if (!Window::Open({.visible = false}, why)) return state.SkipWithError(why.c_str());
    Scene::Load(0);
    Frame::Run(1.0 / 60, true);
  }
  for (int i = 0; i < 600 && !Scene::TryFind("Home"); i++) Frame::Run(1.0 / 60, true);
  state.counters["resident MB at home"] = ResidentMegabytes();
  Window::Close();
}
BENCHMARK(FirstFrame)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);
