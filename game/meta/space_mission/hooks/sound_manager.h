#pragma once

#include "game/meta/space_mission/singleton.h"

namespace SpaceMissionPlugin {

// The sounds of the race; the scene binds each to the game's own.
class SoundManager : public Singleton<SoundManager> {
  COMPONENT(SoundManager, Component)

 public:
  void PlayPopupStartSound() { startPopupSound.Raise(); }
  void PlayRewardOpenChestSound() { chestOpenSound.Raise(); }
  void PlayIncreaseStepSound() { increaseStepSound.Raise(); }
  void PlayDownStepSound() { downStepSound.Raise(); }
  void PlayWinFlySound() { winFlySound.Raise(); }
  void PlayMusicSound() { backgroundMusic.Raise(); }

  Event<> startPopupSound, chestOpenSound, increaseStepSound, downStepSound, winFlySound, backgroundMusic;
};

}   // namespace SpaceMissionPlugin
