#include <filesystem>

#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/render/gpu/painter.h"
#include "engine/scene/frame.h"
#include "engine/ui/interface_drawing.h"
#include "engine/ui/touches.h"
#include "tests/rig/rig.h"

// What the rig does with the player's finger and eyes.

void Rig::Tap(const std::string& path) {
  const Ref<Node> node = Scene::TryFind(path);
  if (!node) return void(ADD_FAILURE() << "the scene has no '" << path << "' to tap");
  const Vec2 middle = node->WorldRect().Centre();
  const Ref<Node> hit = Touches::At(middle);
  if (!hit || !hit->IsBelow(node)) {
    // A text on a button is pressed by pressing the button.
    if (!hit || !node->IsBelow(hit)) return void(ADD_FAILURE() << "a tap on " << path << " reaches " << (hit ? hit->Path() : "nothing"));
  }
  TapAt(middle);
}

void Rig::TapAt(Vec2 pixels) {
  Input::ReportPointer(pixels, true);
  Frames(3);
  Input::ReportPointer(pixels, false);
  Frames();
}

void Rig::Drag(Vec2 from, Vec2 to, double seconds) {
  Input::ReportPointer(from, true);
  Frames();
  const int steps = std::max(1, static_cast<int>(seconds / kFrame));
  for (int i = 1; i <= steps; i++) {
    Input::ReportPointer(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)), true);
    Frames();
  }
  Input::ReportPointer(to, false);
  Frames();
}

void Rig::Back() {
  Input::ReportBack();
  Frames();
}

void Rig::Shot(const std::string& name) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  const auto screen = gpu::Screen::Open({.visible = false}, why);
  if (!screen) return void(ADD_FAILURE() << why);
  gpu::Target target(Screen::Width(), Screen::Height(), {});
  gpu::Painter painter(InterfaceDrawing::Fonts());
  target.Clear(Colour::Hex(0x8CCBF3));
  painter.Begin(target, Screen::Unit());
  InterfaceDrawing::DrawScreen(painter);
  painter.End();
  const std::filesystem::path file = std::filesystem::path("build/shots") / (name + ".png");
  std::filesystem::create_directories(file.parent_path());
  EXPECT_TRUE(gpu::SavePng(target.Read(), file.string()));
}
