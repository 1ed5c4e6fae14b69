#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

// Plays a clip, once or in a loop without a gap. It ends after the clip's length also where nothing can be heard.
// Several sources may play the same clip at once. Stopped, also by its object's end, a sound fades over 30 ms, a loop over 0.3 s.
class AudioSource : public Component {
  COMPONENT(AudioSource, Component)

 public:
  void Play();                       // from the start; what it played before ends
  void PlayDelayed(float seconds);   // it counts as playing from now on
  void Stop();
  bool IsPlaying() const { return playing; }
  float Position() const { return position; }   // seconds into the clip

  const Shared<AudioClip>& Clip() const { return clip; }
  void SetClip(Shared<AudioClip> next);
  float Volume() const { return volume; }
  void SetVolume(float next) { volume = next; }
  bool Loop() const { return loop; }
  void SetLoop(bool next) { loop = next; }
  float Pitch() const { return pitch; }
  void SetPitch(float next) { pitch = next; }   // 2 plays twice as fast and an octave higher
  bool AutomaticStart() const { return automaticStart; }
  void SetAutomaticStart(bool next) { automaticStart = next; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend struct PlayingSources;
  void Advance(float seconds);

  Shared<AudioClip> clip;
  float volume = 1, pitch = 1;
  bool loop = false, automaticStart = true;

  bool playing = false;
  int64_t startFrame = 0;
  float delay = 0, position = 0;
  AudioClip::Take take;
  int voice = 0;   // of AudioOutput; 0 while nothing sounds
};
