#pragma once

#include "engine/scene/component.h"

class Animator;
class DragableObject;
class Particles;

namespace VormelLibs::UFO {

// One saucer over the board. The clip of its flight calls the operations.
class UFO : public Component {
  COMPONENT(UFO, Component)

 public:
  void InitReward(int level, std::vector<Ref<DragableObject>> rewards);
  void PlayUfoAnimation();

  void PlayParticle();
  void StopParticle();
  void SpawnBoosterObjectsFromPoint(int directionPoint);   // drops one
  Vec3 GetDirectionVector(int point) const;

 private:
  void SetBeam(bool isOn);

  Ref<Particles> _particle, _sparkEffect;
  Ref<Node> fakeLight, SpawnPoint, TargetPoint;
  Ref<Animator> _animator;
  int _level = 0;
  std::vector<Ref<DragableObject>> _listReward;
};

}   // namespace VormelLibs::UFO
