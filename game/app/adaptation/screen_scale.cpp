/*
 * Measures the screen against 9:16 and, at creation, scales its node and sets the camera's height
 * by the result, which others can read from _ratioScale.
 */
#include "game/app/adaptation/screen_scale.h"

#include "engine/device/screen.h"
#include "engine/render/camera.h"

DESCRIBE(ScreenScale)

float ScreenScale::ScreenRatio() {
  constexpr float kUsual = 0.5625f;
  // 1080 x 2400 gives 0.45 / 0.5625 = 0.8; wider screens stop at 1.
  return std::min(static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) / kUsual, 1.0f);
}

bool ScreenScale::IsTablet() {
  const Vec2 pixels = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  return std::max(pixels.x, pixels.y) >= 800 && (pixels / Screen::Density()).Length() >= 6.5f;
}

void ScreenScale::OnCreate() {
  _ratioScale = ScreenRatio();
  GetNode()->SetLocalScale(Vec3::All(_ratioScale));
  Log::Info("ScreenScale - _ratioScale: " + ToText(*_ratioScale));
  const Ref<Node> camera = Scene::FindFirst<Camera>()->GetNode();
  const Vec3 place = camera->Position();
  // The height is replaced, not scaled: 0.44 at a ratio of 0.8.
  camera->SetPosition({place.x, _ratioScale * 0.55f, place.z});
}
