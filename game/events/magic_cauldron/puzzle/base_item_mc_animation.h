#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"

class Animator;
class Particles;

namespace KVTGameEvent::MagicCauldron {

// How an elixir moves: onto the shelf, into the row, fainting, rejoicing, and into the cauldron. Points are local, unless told otherwise.
// Each motion takes the place of the one before it, and what is cut off is where it was going.
class BaseItemMCAnimation : public Component {
  COMPONENT(BaseItemMCAnimation, Component)

 public:
  void Flyto(const Ref<Node>& place, Vec2 at, const Ref<Node>& above);   // flies above all else and then belongs to `place`
  void Appear(Vec2 point, float delay);
  void BackToLand(Vec2 point, bool withSound);
  void Broken(bool silent);
  void Fixed(float syncTime, bool silent);
  void Call();   // hops: I am here, take me
  void Bow();
  void MatchedStep1(const Ref<Node>& parent);
  void MatchedStep2(const Ref<Node>& mouth, int index, int total, const Action<>& poured);

  static float OffsetInMouth(float mouthWidth, int index, int total);   // where above the mouth it pours

 protected:
  void OnDisable() override;

 private:
  void PlaySound(const char* name);
  void PlayShelfSound();
  void Go(Vec2 point, float seconds, Ease ease, float delay = 0);

  Ref<Animator> animator;
  Ref<Node> _imgShadows;
  Ref<Particles> drops;   // what it pours
  Tween motion, bottleSequence;
};

}   // namespace KVTGameEvent::MagicCauldron
