#pragma once

#include "engine/audio/haptics.h"
#include "game/core/singletons.h"

// Taps that the hand feels, while the player has vibration on.
class VibrateManager : public SingletonComponent<VibrateManager> {
  COMPONENT(VibrateManager, Component)

 public:
  void Haptic(HapticKind kind);
};

namespace VormelLibs::Vibrate {

// The same without an object, for the library's buttons and the events.
class VibrateManager {
 public:
  static void Haptic(HapticKind kind);
  static bool GetIsVibrate();
  static void SetIsViBrate(bool on);
};

}   // namespace VormelLibs::Vibrate
