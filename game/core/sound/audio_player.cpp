#include "game/core/sound/audio_player.h"

#include "engine/audio/audio_source.h"
#include "engine/scene/assets.h"

void AudioPlayer::Init() {
  _loadedAudioClips->clear();
  _audioSources->clear();
  _isInitialized = true;
}

Ref<Node> AudioPlayer::PlayEffect(const std::string& name, float volume, bool loop) { return Play(name, volume, loop, 1); }
Ref<Node> AudioPlayer::PlayEffectRandomPitch(const std::string& name, float volume, bool loop) {
  return Play(name, volume, loop, GameRandom().Range(0.5f, 1.5f));
}

Ref<Node> AudioPlayer::Play(const std::string& name, float volume, bool loop, float pitch) {
  const Shared<AudioClip> clip = *_isInitialized ? LoadClip(name) : nullptr;
  if (!clip) return nullptr;
  const Ref<AudioSource> source = GetAudioSource();
  source->SetPitch(pitch);
  source->SetClip(clip);
  source->SetVolume(volume);
  source->SetLoop(loop);
  source->Play();
  return source->GetNode();
}

void AudioPlayer::PlayEffectWithCustomClip(Shared<AudioClip> clip, float volume, bool loop) {
  const Ref<AudioSource> source = clip ? GetAudioSource() : nullptr;
  if (!source) return;
  source->SetClip(clip);
  source->SetVolume(volume);
  source->SetLoop(loop);
  source->Play();
}

Shared<AudioClip> AudioPlayer::LoadClip(const std::string& name) {
  const auto known = _loadedAudioClips->find(name);
  if (known != _loadedAudioClips->end()) return known->second;
  const Shared<AudioClip> clip = Assets::Load<AudioClip>("Sounds/" + name);
  if (clip) _loadedAudioClips->emplace(name, clip);
  return clip;
}

Ref<AudioSource> AudioPlayer::GetAudioSource(Shared<AudioClip>) {
  if (!*_isInitialized) return nullptr;
  std::erase_if(*_audioSources, [](const Ref<AudioSource>& source) { return !source || source->GetNode()->IsDestroyed(); });
  for (const Ref<AudioSource>& source : *_audioSources)
    if (!source->IsPlaying()) return source;
  const Ref<AudioSource> source = Node::Make("audio_source")->Add<AudioSource>();
  source->SetAutomaticStart(false);
  _audioSources->push_back(source);
  return source;
}

void AudioPlayer::StopEffect(const std::string& name) {
  for (const Ref<AudioSource>& source : *_audioSources)
    if (source && source->Clip() && source->Clip()->Name() == name) source->Stop();
}

void AudioPlayer::StopEffect(Ref<Node> object) {
  if (const Ref<AudioSource> source = object ? object->TryGet<AudioSource>() : nullptr) source->Stop();
}
