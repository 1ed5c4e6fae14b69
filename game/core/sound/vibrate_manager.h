#pragma once

#include "engine/audio/haptics.h"
#include "game/core/singletons.h"

// Taps that the hand feels, while the player's vibration switch is on.
class VibrateManager : public SingletonComponent<VibrateManager> {
  COMPONENT(VibrateManager, Component)

 public:
  void Haptic(HapticKind kind);
};
