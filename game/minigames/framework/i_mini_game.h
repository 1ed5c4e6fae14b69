#pragma once

#include "engine/base/data/value.h"
#include "engine/scene/node.h"

struct ObjectData;
struct ObjectList;

// What a side game tells its host.
struct IMiniGame {
  virtual ~IMiniGame() = default;
  virtual void IMiniGame_EndGame(bool isComplete) = 0;
  virtual void IMiniGame_PauseGame() = 0;
  virtual void IMiniGame_SetActiveLoading(bool isActive) = 0;   // around slow loading
};

// What the shared screens ask of the game, through the host.
struct IMiniGameUI {
  virtual ~IMiniGameUI() = default;
  virtual void IMiniGameUI_ResumeGame() = 0;
  virtual void IMiniGameUI_ReviveGame() = 0;
  virtual void IMiniGameUI_RestartGame() = 0;
  virtual void IMiniGameUI_ExitGame() = 0;
};

// What side games borrow from the main game. They reach it only through the static classes of mini_game_services.h.
struct IMiniGameAudioSystem {
  virtual ~IMiniGameAudioSystem() = default;
  virtual void PlaySound(const std::string& soundName, float volume) = 0;
  virtual Ref<Node> PlaySoundLoop(const std::string& soundName, float volume) = 0;   // its handle, or none
  virtual void RemoveEffect(const std::string& soundName) = 0;
};

struct IMiniGameObjectHelper {
  virtual ~IMiniGameObjectHelper() = default;
  virtual List<Ref<Node>> GetListTemplate(const Shared<ObjectList>& list) = 0;
  virtual List<Ref<Node>> GetListTemplate(const List<Shared<ObjectData>>& objects) = 0;
  virtual List<Shared<ObjectData>> GetListObjectData(const ValueMap& map) = 0;   // "categories", "numOfPairs", "startIndex"
  virtual Vec3 GetTemplateOriginEulerAngle(const std::string& objectName) = 0;
};

struct IMiniGameObjectPool {
  virtual ~IMiniGameObjectPool() = default;
  virtual Ref<Node> Spawn(Ref<Node> original) = 0;
  virtual void Despawn(Ref<Node> instance) = 0;
};

struct IMiniGameVibrateManager {
  virtual ~IMiniGameVibrateManager() = default;
  virtual void TriggerLightImpact() = 0;
  virtual void TriggerMediumImpact() = 0;
  virtual void TriggerHeavyImpact() = 0;
};
