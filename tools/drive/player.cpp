#include "tools/drive/player.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>

#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/touches.h"

static void (*runFrame)() = [] { Frame::Run(Player::kFrame); };

void Player::SetFrame(void (*run)()) { runFrame = run; }

void Player::Frames(int count) {
  while (count-- > 0) runFrame();
}

void Player::Run(double seconds) { Frames(static_cast<int>(std::ceil(seconds / kFrame - 1e-6))); }

std::string Player::Tap(const std::string& path) {
  const Ref<Node> node = Scene::TryFind(path);
  if (!node) return "the scene has no '" + path + "' to tap";
  if (!node->IsActive()) return "'" + path + "' is hidden";
  const Vec2 middle = node->WorldRect().Centre();
  const Ref<Node> hit = Touches::At(middle);
  // A text on a button is pressed by pressing the button.
  if (!hit || !(hit->IsBelow(node) || node->IsBelow(hit))) return "a tap on '" + path + "' reaches " + (hit ? "'" + hit->Path() + "'" : "nothing");
  TapAt(middle);
  return "";
}

void Player::TapAt(Vec2 pixels) {
  Input::ReportPointer(pixels, true);
  Frames(3);
  Input::ReportPointer(pixels, false);
  Frames();
}

void Player::Drag(Vec2 from, Vec2 to, double seconds) {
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

void Player::Back() {
  Input::ReportBack();
  Frames();
}

std::string Player::Shot(const std::string& file) {
  std::string why;
  if (!Window::Graphics()) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (!Window::Open({.visible = false}, why)) return why;
  }
  gpu::Target target(Screen::Width(), Screen::Height(), {.samples = 4, .depth = true});
  FrameDrawing::DrawTo(target);
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::absolute(file).parent_path(), error);
  return gpu::SavePng(target.Read(), file) ? "" : file + " can't be written";
}
