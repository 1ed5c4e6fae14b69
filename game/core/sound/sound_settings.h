#pragma once

#include "engine/device/store.h"

// What the player hears and feels, as the settings screen leaves it.
class SoundSettings {
 public:
  static bool GetIsSound() { return Store::GetInt("sound", 1) == 1; }
  static void SetIsSound(int value) { Store::SetInt("sound", value); }
  static bool GetIsVibrate() { return Store::GetInt("vibrate", 1) == 1; }
  static void SetIsVibrate(int value) { Store::SetInt("vibrate", value); }
};
