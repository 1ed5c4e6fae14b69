#pragma once

#include "engine/scene/component.h"

class AudioSource;

// Starts an audio source when it appears, if the player has sound on. Without one given it takes that of its own object.
class PlugAndPlayAudio : public Component {
  COMPONENT(PlugAndPlayAudio, Component)

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Ref<AudioSource> audioSource;
  float volume = 1;
  bool loop = false;
};
