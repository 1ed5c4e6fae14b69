/*
 * Makes one audio source per sound from a template, in the order of the list, and plays or stops
 * sources by index. The host must set IsMute first.
 */
#include "game/app/support_lib/sound_list.h"

#include "engine/audio/audio_source.h"
#include "engine/scene/assets.h"

namespace MetaLayer::SupportLib {

DESCRIBE(Sound, FIELDS(soundName, clip))
DESCRIBE(SoundList, FIELDS(sounds, templateAudioSource))

void SoundList::OnValidate() {
  // An entry without a clip keeps the name it has.
  for (Sound& sound : sounds)
    if (sound.clip) sound.soundName = sound.clip->Name();
}

List<Ref<AudioSource>> SoundList::CreateAudioSources() const {
  if (!sounds || sounds.Empty()) return nullptr;
  // An empty list has returned by now, so it needs no IsMute.
  if (!*IsMute) throw std::logic_error("You must set function IsMute before using audio");
  const Ref<Node> original = Assets::Load<Node>(templateAudioSource);
  List<Ref<AudioSource>> sources;
  for (const Sound& sound : sounds) {
    const Ref<AudioSource> source = Clone(original)->Get<AudioSource>();
    source->SetClip(sound.clip);
    sources.Add(source);
  }
  return sources;
}

void AudioSourceHolder::PlaySound(int index) const {
  if (const Ref<AudioSource> source = Find(index)) source->Play();
}
void AudioSourceHolder::StopSound(int index) const {
  if (const Ref<AudioSource> source = Find(index)) source->Stop();
}

Ref<AudioSource> AudioSourceHolder::Find(int index) const {
  // No sources or a muted game give null without a message. With three sources, 0 to 2 are valid
  // and 3 is logged as an error.
  if (!_audioSources || !*SoundList::IsMute || (*SoundList::IsMute)()) return nullptr;
  if (index >= 0 && index < _audioSources.Count()) return _audioSources[index];
  Log::Error("Sound index is out of range");
  return nullptr;
}

}   // namespace MetaLayer::SupportLib
