#pragma once

#include "engine/scene/component.h"

namespace KVTGameEvent {

// How scheduled events reach the game's sound.
struct IGameEventAudioManager {
  virtual ~IGameEventAudioManager() = default;
  virtual Ref<Node> PlaySound(const std::string& soundName, float volume) = 0;   // the sound's object, or none
  virtual Ref<Node> PlaySoundLoop(const std::string& soundName, float volume) = 0;
  virtual void RemoveEffect(Ref<Node> removeObject) = 0;
  virtual void PauseMusicInGame() = 0;
  virtual void ResumeMusicInGame() = 0;
};

class GEAudio_Adapter : public Component {
  COMPONENT(GEAudio_Adapter, Component)

 public:
  virtual Ref<IGameEventAudioManager> InitDelegate() { return nullptr; }
};

class GEAudio_VormelLibsAdapter : public GEAudio_Adapter, public IGameEventAudioManager {
  COMPONENT(GEAudio_VormelLibsAdapter, GEAudio_Adapter)

 public:
  Ref<IGameEventAudioManager> InitDelegate() override { return this; }
  Ref<Node> PlaySound(const std::string& soundName, float volume) override;
  Ref<Node> PlaySoundLoop(const std::string& soundName, float volume) override;
  void RemoveEffect(Ref<Node> removeObject) override;
  void PauseMusicInGame() override {}
  void ResumeMusicInGame() override {}
};

struct GameEventAudioItem {
  std::string AudioName;   // as events call it
  std::string RealName;    // as the game does
  float Volumn = 1;
  RECORD(GameEventAudioItem)
};
struct GameEventAudioList {
  List<GameEventAudioItem> GameEventAudioItems;
  RECORD(GameEventAudioList)
};

// Plays the sounds of a list and remembers what it plays, to stop it by name. A name loops at most once.
class GameEventAudioManager {
 public:
  GameEventAudioManager(GameEventAudioList gameEventAudioList, bool autoDestroyAudioObject)
      : _gameEventAudioList(std::move(gameEventAudioList)), _autoDestroyAudioObject(autoDestroyAudioObject) {}

  void PlaySound(const std::string& soundName, bool isLoop = false);
  void StopSound(const std::string& soundName);
  void CheckAndRemoveNoLoopSounds();   // forgets those that are gone

  static Ref<GEAudio_Adapter> InitWithAdapter(Ref<GEAudio_Adapter> adapter, Ref<Node> atTransform, bool isRunTime);
  static void SetDelegate(Ref<IGameEventAudioManager> delegate);
  static Ref<IGameEventAudioManager> GetDelegate();   // or none

 private:
  void Stop(const Ref<Node>& sound) const;

  GameEventAudioList _gameEventAudioList;
  bool _autoDestroyAudioObject;
  std::map<std::string, Ref<Node>> _loopSounds;
  std::map<std::string, std::vector<Ref<Node>>> _noLoopSounds;
};

}   // namespace KVTGameEvent
