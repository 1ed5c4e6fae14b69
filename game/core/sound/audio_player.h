#pragma once

#include "engine/scene/component.h"

class AudioClip;
class AudioSource;

// Clips by name, and sources that are used again once they are silent. Whether the player wants sound is AudioSystem's business.
class AudioPlayer {
 public:
  static void Init();   // before it nothing plays; again: older sounds go on, but nobody stops them by name any more

  // They return the source's object, or none when there is no such clip.
  static Ref<Node> PlayEffect(const std::string& name, float volume, bool loop);
  static Ref<Node> PlayEffectRandomPitch(const std::string& name, float volume, bool loop);
  static void PlayEffectWithCustomClip(Shared<AudioClip> clip, float volume, bool loop);
  static Ref<AudioSource> GetAudioSource(Shared<AudioClip> clip = nullptr);   // a silent one, for any clip

  static void StopEffect(const std::string& name);   // wherever it plays
  static void StopEffect(Ref<Node> object);

 private:
  static Ref<Node> Play(const std::string& name, float volume, bool loop, float pitch);
  static Shared<AudioClip> LoadClip(const std::string& name);

  inline static Static<std::map<std::string, Shared<AudioClip>>> _loadedAudioClips;
  inline static Static<std::vector<Ref<AudioSource>>> _audioSources;
  inline static Static<bool> _isInitialized;
};
