#pragma once

#include "game/core/pools/sound_pool.h"
#include "game/core/singletons.h"

// The older way to play sounds: a pool for each clip, made when it appears. It has a mute switch of its own.
class SoundManager : public SceneSingleton<SoundManager> {
  COMPONENT(SoundManager, Component)

 public:
  void PlayEffect(const std::string& name, float delay = 0, float volume = 1);
  static bool GetIsMute();
  static void SetIsMute(bool mute);
  Routine TestPlayAudio(std::string name, float delay);

 protected:
  void OnCreate() override;

 private:
  void LoadAudio();

  std::string CustomKey = "mute";
  int DefaultValue = 0, TrueValue = 1;
  Ref<AudioSource> template_;
  List<std::string> sounds;

  inline static Static<std::string> STORE_KEY = std::string("mute");
  inline static Static<int> PLAYERPREFS_DEFAULT_VALUE = 0;
  static constexpr int PLAYERPREFS_TRUE_VALUE = 1;
  inline static Static<std::map<std::string, std::shared_ptr<SoundPool>>> allMusic;
};
