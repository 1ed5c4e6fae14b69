/*
 * Turns a camera's settings and its node's place into one matrix, and pixels back into rays and
 * points. View hands Matrix to the drawing, while WorldToViewport and ScreenRay use it forwards
 * and inverted, so that they agree with the picture even during a shake. Depth is measured apart
 * from it, from the unshaken node along its forward.
 */
#include "engine/render/camera.h"

#include "engine/device/screen.h"
#include "engine/render/render_texture.h"
#include "engine/scene/running.h"
#include "engine/ui/world_view.h"

DESCRIBE(Camera, FIELDS(order, clear, background, layers, shadesContacts, fieldOfView, orthographic, orthographicSize, nearest, farthest))

static std::vector<WorldView> ViewsOnScreen() {
  std::vector<WorldView> views;
  for (const Camera* camera : Camera::InOrder())
    if (!camera->Texture()) views.push_back(camera->View());
  return views;
}
static const bool added = (WorldView::SetSource(&ViewsOnScreen), true);

void Camera::OnEnable() { Running<Camera>::Enter(this); }
void Camera::OnDisable() { Running<Camera>::Leave(this); }

std::vector<Camera*> Camera::InOrder() {
  std::vector<Camera*> all = Running<Camera>::All();
  std::stable_sort(all.begin(), all.end(), [](const Camera* a, const Camera* b) { return a->order < b->order; });
  return all;
}

Vec2 Camera::Pixels() const { return texture ? texture->Size() : Vec2{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())}; }
float Camera::Aspect() const { return Pixels().x / Pixels().y; }
WorldView Camera::View() const { return {GetNode(), Matrix(), layers.bits}; }

Mat4 Camera::Matrix() const {
  const Quat turn = GetNode()->Turn();
  const Mat4 toCamera = Mat4::Place(GetNode()->Position() + turn * shaken, turn * Quat::Euler(shakenAngles), {1, 1, 1}).Inverse();
  if (!orthographic) return Mat4::Perspective(fieldOfView, Aspect(), nearest, farthest) * toCamera;
  // The size is half the height: 5 with an aspect of 1.6 shows 16 units by 10.
  const float high = orthographicSize, wide = high * Aspect();
  return Mat4::Ortho(-wide, wide, -high, high, nearest, farthest) * toCamera;
}

float Camera::PixelsPerUnit(float distance) const {
  // Half of the visible height at this distance; `nearest` keeps it from reaching zero right at
  // the camera. An orthographic size of 5 on 1080 pixels gives 108 pixels a unit.
  const float half = orthographic ? orthographicSize : std::tan(Radians(fieldOfView / 2)) * std::max(distance, nearest);
  return Pixels().y / 2 / half;
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
  const Vec3 seen = Matrix().Point(world);
  return {(seen.x + 1) / 2, (seen.y + 1) / 2, Dot(world - GetNode()->Position(), GetNode()->Forward())};
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
  const Vec3 place = WorldToViewport(world);
  return {place.x * Pixels().x, place.y * Pixels().y, place.z};
}

Ray Camera::ScreenRay(Vec2 pixel) const {
  const Vec2 seen = pixel / Pixels() * 2 - Vec2{1, 1};
  const Mat4 back = Matrix().Inverse();
  const Vec3 from = back.Point({seen.x, seen.y, -1});
  return {from, (back.Point({seen.x, seen.y, 1}) - from).Normalized()};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
  const Ray ray = ScreenRay(screen.XY());
  const Vec3 forward = GetNode()->Forward();
  const float reached = Dot(ray.from - GetNode()->Position(), forward);
  // The ray starts on the near plane, not at the node, and may run slantwise. For a z of 10, with
  // 0.3 reached and a cosine of 0.97, it goes 9.7 / 0.97 = 10 units.
  return ray.from + ray.direction * ((screen.z - reached) / Dot(ray.direction, forward));
}
