#pragma once

#include "game/minigames/framework/mini_game_manager.h"

class Camera;

// The host in the main scene: lends side games the toys, sounds and pools of the main one, and turns off its view while one runs.
class CustomMiniGameManager : public MiniGameManager,
                              public IMiniGameAudioSystem,
                              public IMiniGameObjectHelper,
                              public IMiniGameObjectPool,
                              public IMiniGameVibrateManager {
  COMPONENT(CustomMiniGameManager, MiniGameManager)

 public:
  void Load(const ValueMap& map) override;
  void IMiniGameUI_ExitGame() override;

  void TriggerLightImpact() override {}
  void TriggerMediumImpact() override {}
  void TriggerHeavyImpact() override {}

  void PlaySound(const std::string& soundName, float volume) override;
  Ref<Node> PlaySoundLoop(const std::string& soundName, float volume) override;
  void RemoveEffect(const std::string& soundName) override;

  Ref<Node> Spawn(Ref<Node> original) override;
  void Despawn(Ref<Node> instance) override;

  List<Ref<Node>> GetListTemplate(const Shared<ObjectList>& list) override;
  List<Ref<Node>> GetListTemplate(const List<Shared<ObjectData>>& objects) override;
  List<Shared<ObjectData>> GetListObjectData(const ValueMap& map) override;
  Vec3 GetTemplateOriginEulerAngle(const std::string& objectName) override;

 protected:
  void OnCreate() override;

 private:
  void ShowMainView(bool on);

  Ref<Camera> _camera;
  std::vector<Ref<Node>> _view;   // what else belongs to the main game's view and would show in that of another camera
};
