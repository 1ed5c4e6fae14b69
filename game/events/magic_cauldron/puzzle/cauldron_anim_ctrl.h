#pragma once

#include "engine/scene/component.h"
#include "engine/time/ease.h"

class Animator;
class Image;
class Text;

namespace KVTGameEvent::MagicCauldron {

// The cauldron's own motions. Its clip tells when it throws out what was won.
class CauldronAnimCtrl : public Component {
  COMPONENT(CauldronAnimCtrl, Component)

 public:
  void Shake();
  void ShakeSmall();
  void ResetAll();
  void SpawnRewardCall();

  Curve RewardMovingAnimCurve, RewardEndingAnimCurve;   // how that flies
  Action<> OnRewardFxComplete;

 private:
  Ref<Animator> cauldronAnimator;
};

// How many stages are solved.
class SliderMagicCauldron : public Component {
  COMPONENT(SliderMagicCauldron, Component)

 public:
  void UpdateProgress(int current, int max);

 private:
  Ref<Image> _imgSlider;
  Ref<Text> text;
};

}   // namespace KVTGameEvent::MagicCauldron
