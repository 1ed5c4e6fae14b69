#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/device/screen.h"
#include "engine/render/gpu/painter.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/ui/interface_drawing.h"
#include "engine/ui/layout/layout.h"

// The settings page over the home screen, on 540 x 960 pixels. Run it in the project's folder.

namespace {

void Start() {
  Log::SetPrinting(false);
  std::vector<std::string> assets = Assets::FoldersOfProgram();
  assets.push_back("tests/ui/pages");
  Assets::SetFolders(assets);
  Frame::Restart();
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  Screen::Set(540, 960);
}

void SettingsOpened(benchmark::State& state) {
  Start();
  const Ref<Node> settings = Assets::Load<Node>("settings");
  for (auto _ : state) {
    const Ref<Node> popup = Clone(settings);
    RebuildLayout(popup);
    state.PauseTiming();
    DestroyNow(popup);
    Frame::Run(1.0 / 60);
    state.ResumeTiming();
  }
}
BENCHMARK(SettingsOpened)->Unit(benchmark::kMillisecond);

void StillFrame(benchmark::State& state) {
  Start();
  Clone(Assets::Load<Node>("home"));
  Clone(Assets::Load<Node>("settings"));
  for (auto _ : state) Frame::Run(1.0 / 60);
}
BENCHMARK(StillFrame)->Unit(benchmark::kMillisecond);

// What the processor does for it, and with a software renderer the pixels, too.
void SettingsDrawn(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  const auto screen = gpu::Screen::Open({.visible = false}, why);
  if (!screen) return state.SkipWithError(why.c_str());
  Start();
  Clone(Assets::Load<Node>("home"));
  Clone(Assets::Load<Node>("settings"));
  Frame::Run(1.0 / 60);
  gpu::Target target(540, 960, {});
  gpu::Painter painter(InterfaceDrawing::Fonts());
  for (auto _ : state) {
    painter.NextFrame();
    painter.Begin(target, Screen::Unit());
    InterfaceDrawing::DrawScreen(painter);
    painter.End();
  }
  target.Read();   // waits for the last one
  state.counters["draw calls"] = painter.DrawCalls();
}
BENCHMARK(SettingsDrawn)->Unit(benchmark::kMillisecond);

}   // namespace
