#pragma once

#include "game/minigames/framework/i_mini_game.h"
#include "game/minigames/framework/mini_game_asset_data.h"

// The static ways of a side game to the main one. Until a host has come they answer nothing.

// The sounds of one game, by its own names for them.
class MiniGameAudioSystem {
 public:
  inline static Static<Ref<IMiniGameAudioSystem>> Delegate;

  explicit MiniGameAudioSystem(MiniGameAudioList list) : _miniGameAudioList(std::move(list)) {}
  void PlaySound(const std::string& name, bool isLoop);   // a loop that plays already goes on
  void StopSound(const std::string& name);                // a loop
  void StopLoops();
  void PlayMusic() {}

 private:
  MiniGameAudioList _miniGameAudioList;
  std::map<std::string, Ref<Node>> _loopSounds;   // handles by real names
};

// That of the game that runs.
class MiniGameAudioManager {
 public:
  static void SetAudioList(const MiniGameAudioList& list);
  static void PlaySound(const std::string& name, bool isLoop = false);
  static void StopSound(const std::string& name);
  static void StopLoops();

 private:
  inline static Static<Shared<MiniGameAudioSystem>> current;
};

class MiniGameObjectHelper {
 public:
  inline static Static<Ref<IMiniGameObjectHelper>> Delegate;
  static List<Ref<Node>> GetListTemplate(const Shared<ObjectList>& list);
  static List<Ref<Node>> GetListTemplate(const List<Shared<ObjectData>>& objects);
  static List<Shared<ObjectData>> GetListObjectData(const ValueMap& map);
  static Vec3 GetTemplateOriginEulerAngle(const std::string& objectName);
};

class MiniGameObjectPoolManager {
 public:
  inline static Static<Ref<IMiniGameObjectPool>> Delegate;
  static Ref<Node> Spawn(Ref<Node> original);
  static void Despawn(Ref<Node> instance);
};

class MiniGameVibrateManager {
 public:
  inline static Static<Ref<IMiniGameVibrateManager>> Delegate;
  static void TriggerLightImpact();
  static void TriggerMediumImpact();
  static void TriggerHeavyImpact();
};
