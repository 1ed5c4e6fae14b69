#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

class AudioSource;

namespace MetaLayer::SupportLib {

struct Sound {
  std::string soundName;   // that of its clip
  Shared<AudioClip> clip;
  RECORD(Sound)
};

// Clips of a module, played by their number through an AudioSourceHolder.
struct SoundList {
  List<Sound> sounds;
  std::string templateAudioSource;   // path of a template with an AudioSource

  void OnValidate();                                   // after a change of the list: each sound is called like its clip
  List<Ref<AudioSource>> CreateAudioSources() const;   // no list when there are no sounds
  RECORD(SoundList)

  inline static Static<Func<bool>> IsMute;   // the host sets it; until then nothing plays
};

class AudioSourceHolder {
 public:
  explicit AudioSourceHolder(List<Ref<AudioSource>> audioSources) : _audioSources(std::move(audioSources)) {}
  void PlaySound(int index) const;
  void StopSound(int index) const;

 private:
  Ref<AudioSource> Find(int index) const;

  List<Ref<AudioSource>> _audioSources;
};

}   // namespace MetaLayer::SupportLib
