// cmake -S . -B build/bench -G Ninja -DCMAKE_CXX_COMPILER=clang++-16 -DCMAKE_BUILD_TYPE=Release
// ninja -C build/bench quinberry_bench && build/bench/quinberry_bench

#include <benchmark/benchmark.h>

#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"

namespace {

class Label : public Component {   // as much data as a usual part of a popup has
  COMPONENT(Label, Component)
 public:
  std::string text, style;
  Colour colour;
  float size = 1;
  Ref<Node> target;
};
DESCRIBE(Label, FIELDS(text, style, colour, size, target))

void Start() {
  Log::SetPrinting(false);
  Frame::Restart();
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
}

// What it prints is one frame's cost: at most 0.3 ms, 1 ms and 0.1 ms.
void PopupOf60Nodes(benchmark::State& state) {
  Start();
  const Ref<Node> popup = Node::Make("popup");
  popup->SetActive(false);
  for (int i = 0; i < 59; i++) {
    const Ref<Node> part = Node::Make("part" + std::to_string(i), i % 6 ? popup->Child(i / 6) : popup);
    part->SetAnchors({0, 0}, {1, 1});
    const Ref<Label> label = part->Add<Label>();
    label->text = "A text that is longer than a short one";
    label->target = popup;
  }
  for (auto _ : state) {
    const Ref<Node> copy = Clone(popup);
    copy->SetActive(true);
    state.PauseTiming();
    DestroyNow(copy);
    Frame::Run(Time::kFixedStep);
    state.ResumeTiming();
  }
}
BENCHMARK(PopupOf60Nodes)->Unit(benchmark::kMillisecond);

void FrameWith10000Tweens(benchmark::State& state) {
  Start();
  std::vector<Ref<Node>> nodes;
  for (int i = 0; i < 10000; i++) {
    nodes.push_back(Node::Make("node"));
    tween::MoveLocal(nodes.back(), {1, 2, 3}, 1e6f);
  }
  for (auto _ : state) Frame::Run(1.0 / 60);
}
BENCHMARK(FrameWith10000Tweens)->Unit(benchmark::kMillisecond);

void FrameWith1000Routines(benchmark::State& state) {
  Start();
  const Ref<Label> owner = Node::Make("owner")->Add<Label>();
  for (int i = 0; i < 1000; i++) owner->StartRoutine([]() -> Routine { co_await Seconds(1e9); });
  for (auto _ : state) Frame::Run(1.0 / 60);
}
BENCHMARK(FrameWith1000Routines)->Unit(benchmark::kMillisecond);

}   // namespace

BENCHMARK_MAIN();
