#pragma once

#include "engine/scene/component.h"

class Particles;

// The sparkle around a booster on the board.
class BoosterObjectEffectCtrl : public Component {
  COMPONENT(BoosterObjectEffectCtrl, Component)

 public:
  void Setup();
  void Play();
  void Pause();
  void EndTwinkling();
  void ChangeToTarget();   // to its parent's place

 protected:
  void OnStart() override { Setup(); }
  void OnEnable() override { Play(); }
  void OnDisable() override { EndTwinkling(); }

 private:
  std::string effect = "Effects/Boosters/sparkle";
  Ref<Node> _effect;
  Ref<Particles> _partSystem;
};
