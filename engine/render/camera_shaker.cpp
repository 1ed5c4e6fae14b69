/*
 * Adds up the shakes under way into one offset and one roll for the camera. Shake starts one and
 * returns it, so that the caller can end it early with Remove. Otherwise the late update drops it
 * once its time is up.
 */
#include "engine/render/camera_shaker.h"

#include "engine/render/camera.h"
#include "engine/time/time.h"

DESCRIBE(CameraShakePreset, FIELDS(distance, angle, frequency, fadeIn, hold, fadeOut))
DESCRIBE(CameraShaker, NEEDS(Camera))

CameraShake::CameraShake(const CameraShakePreset& preset) : preset(preset), phase(LooksRandom().OnSphere() * kPi) {}

bool CameraShake::IsActive() const { return time < preset.fadeIn + preset.hold + preset.fadeOut; }

// The weaker of both fades counts, and a fade of 0 seconds gives 1 instead of a division by zero.
// With the default preset at 0.375 seconds, `in` is 7.5 and `out` is 0.175 / 0.35, so the strength
// is 0.5.
float CameraShake::Strength() const {
  const float in = preset.fadeIn > 0 ? time / preset.fadeIn : 1;
  const float left = preset.fadeIn + preset.hold + preset.fadeOut - time, out = preset.fadeOut > 0 ? left / preset.fadeOut : 1;
  return Clamp01(std::min(in, out));
}

Shared<CameraShake> CameraShaker::Shake(const CameraShakePreset& preset) {
  shakes.push_back(New<CameraShake>(preset));
  return shakes.back();
}

void CameraShaker::Remove(const Shared<CameraShake>& shake) { std::erase(shakes, shake); }

void CameraShaker::OnLateUpdate() {
  Vec3 by, angles;
  for (const Shared<CameraShake>& shake : shakes) shake->time += Time::Delta();
  std::erase_if(shakes, [](const Shared<CameraShake>& shake) { return !shake->IsActive(); });
  for (const Shared<CameraShake>& shake : shakes) {
    const float t = shake->time * shake->preset.frequency * 2 * kPi;   // three waves that never meet look like chance
    const Vec3 wave = {std::sin(t + shake->phase.x), std::sin(t * 1.31f + shake->phase.y), std::sin(t * 0.77f + shake->phase.z)};
    by += Vec3(wave.x, wave.y) * (shake->preset.distance * shake->Strength());
    angles += Vec3(0, 0, wave.z) * (shake->preset.angle * shake->Strength());
  }
  // Runs without any shakes too, so that the zeros bring the camera back to rest.
  Get<Camera>()->Shake(by, angles);
}

void CameraShaker::OnDisable() {
  shakes.clear();
  if (const Ref<Camera> camera = TryGet<Camera>()) camera->Shake({}, {});
}
