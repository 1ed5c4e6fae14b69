#include <benchmark/benchmark.h>

#include <cstdlib>

#include "bench/heap_view.h"
#include "bench/resident.h"
#include "engine/device/screen.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"

// A full heap on 540 x 960 pixels. Run it in the project's folder; the picture goes to build/shots/heap.png.

static void HeapDrawn(benchmark::State& state) {
  Log::SetPrinting(false);
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  const auto screen = gpu::Screen::Open({.visible = false}, why);
  if (!screen) return state.SkipWithError(why.c_str());
  Assets::SetFolders(Assets::FoldersOfProgram());
  Frame::Restart();
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  Screen::Set(540, 960);
  {
    const HeapView view;
    Heap heap(60, 1, HeapView::Models(60));
    while (!heap.Poured()) {
      heap.PourOne();
      Frame::Run(Time::kFixedStep);
    }
    for (int i = 0; i < 250; i++) Frame::Run(Time::kFixedStep);
    gpu::Target target(540, 960, {.samples = static_cast<int>(state.range(0)), .depth = true});
    FrameDrawing::DrawTo(target);
    std::filesystem::create_directories("build/shots");
    if (!gpu::SavePng(target.Read(), "build/shots/heap.png")) state.SkipWithError("the picture can't be written");
    for (auto _ : state) {
      FrameDrawing::DrawTo(target);
      benchmark::DoNotOptimize(target.Read().pixels.data());   // waits until it is done
    }
    state.counters["draw calls"] = FrameDrawing::LastCosts().modelCalls + FrameDrawing::LastCosts().pictureCalls;
    state.counters["resident MB"] = ResidentMegabytes();
  }
  FrameDrawing::Forget();
}
BENCHMARK(HeapDrawn)->ArgName("samples")->Arg(1)->Arg(4)->Unit(benchmark::kMillisecond)->UseRealTime();
