#pragma once

#include "engine/audio/audio_source.h"

// Plays its clip on a source of its own, while the player has sound on.
class PortableSoundPlayer : public Component {
  COMPONENT(PortableSoundPlayer, Component)

 public:
  void PlaySound();
  void StopSound();

 protected:
  void OnEnable() override;
  void OnDestroy() override { StopSound(); }

 private:
  Shared<AudioClip> clip;
  bool loop = false, autoPlay = true;
  float volume = 1;
  Ref<AudioSource> audioSource;
};

// Plays one of the game's sounds when it appears.
class SoundPlayer : public Component {
  COMPONENT(SoundPlayer, Component)

 protected:
  void OnEnable() override;
  void OnDestroy() override;

 private:
  std::string soundName;
  bool loop = false;
  float volume = 1;
};

class ParticleSound : public Component {
  COMPONENT(ParticleSound, Component)

 public:
  void PlaySound();
};
