#pragma once

#include "game/core/singletons.h"

namespace EndlessOfferPlugin {

// The moments that are heard; the scene binds them to the game's sounds.
class SoundManager : public SceneSingleton<SoundManager> {
  COMPONENT(SoundManager, Component)

 public:
  Event<> comeOutSound, claimedBtnSound, unlockKey, slideSound, backgroundMusic;

  static void Play(Event<> SoundManager::*moment) {
    if (const auto sounds = I()) (*sounds.*moment).Raise();
  }
};

}   // namespace EndlessOfferPlugin
