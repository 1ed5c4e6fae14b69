#pragma once

#include "engine/scene/component.h"

// How a camera trembles. Untouched, it is a short, fast vibration.
struct CameraShakePreset {
  float distance = 0.12f;                                // units to each side
  float angle = 0.4f;                                    // degrees
  float frequency = 14;                                  // a second
  float fadeIn = 0.05f, hold = 0.15f, fadeOut = 0.35f;   // seconds
  RECORD(CameraShakePreset)
};

// One shake that is under way.
class CameraShake {
 public:
  explicit CameraShake(const CameraShakePreset& preset);
  bool IsActive() const;

 private:
  friend class CameraShaker;
  float Strength() const;

  CameraShakePreset preset;
  float time = 0;
  Vec3 phase;
};

// Shakes the camera beside it, in game time. The camera's node stays where it is.
class CameraShaker : public Component {
  COMPONENT(CameraShaker, Component)

 public:
  Shared<CameraShake> Shake(const CameraShakePreset& preset = {});
  void Remove(const Shared<CameraShake>& shake);   // ends it now

 protected:
  void OnLateUpdate() override;
  void OnDisable() override;

 private:
  std::vector<Shared<CameraShake>> shakes;
};
