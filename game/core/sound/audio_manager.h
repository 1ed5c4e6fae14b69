#pragma once

#include "engine/audio/audio_source.h"
#include "game/core/singletons.h"

namespace VormelLibs {

// The library's player of short files below "Musics/". Nine sounds at once; the next one takes the place of the oldest.
class AudioManager : public SceneSingleton<AudioManager> {
  COMPONENT(AudioManager, Component)

 public:
  static void Init(const List<std::string>& fileNames);
  static void PlayEffect(const std::string& name, float delay = 0, float volume = 1, float speed = 1);
  static void RemoveEffect(const std::string& name);
  static bool GetIsMute();
  static void SetIsMute(bool mute);

 private:
  Routine PlayLater(std::string name, float delay, float volume, float speed);
  void Play(const std::string& name, float volume, float speed);
  Ref<AudioSource> TakeStream();

  std::deque<Ref<AudioSource>> streams;   // the oldest sound first

  inline static const std::string STORE_KEY = "mute";
  inline static Static<List<std::string>> sounds;
  inline static Static<std::map<std::string, Shared<AudioClip>>> allMusic;
  inline static Static<std::map<std::string, Ref<AudioSource>>> streamingMusics;   // where each was first played
};

}   // namespace VormelLibs
