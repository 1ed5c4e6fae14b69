#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

// Plays its clip when it appears, also while sound is off, and takes its object away after twice the clip's length unless it loops.
class sfxCtrl : public Component {
  COMPONENT(sfxCtrl, Component)

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Shared<AudioClip> sfx;
  float volume = 1;
  bool loop = false;

  float totalTime = 0, curTime = 0;
};
